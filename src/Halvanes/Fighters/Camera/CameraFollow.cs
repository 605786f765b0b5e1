namespace Halvanes;

/// <summary>Follows the hero between two markers, shakes, and widens its view.</summary>
public class CameraFollow : OnScreenResize
{
    private const float DISTANCE = 10f;              // units from the hero's plane
    private const float SHAKE = 0.45f;               // units, for a factor of 1
    private const float VIEW_TIME = 0.1f;            // seconds in which a wanted view is reached, about
    private const float VIEW_SPEED = 20f;            // degrees per second, at most
    private const float EASE = 0.1f;                 // of the way, each step
    private const float OFFSET_STEP = 3f, END_STEP = 5f;    // units of the way that count
    private const float NUDGE = 0.001f;              // units; keeps the hero off the very edge
    private const float AIR_PART = 0.75f;            // of the visible height that a jump may use before the view follows
    private const float OVERHEAD = 1.4f, UNDERFOOT = 0.8f;    // units of the picture that he always has above and below him: notes hang that deep
    private const float WIDE_SCREEN = 4f / 3f;

    public Controller2D? target;
    public float verticalOffset = 1f;
    public float verticalSmoothTime = 0.2f;
    public Vector2 focusAreaSize = Vector2.One;        // the picture stands still for steps of a unit
    public float m_horizontalFOV = 92f;              // degrees
    public float m_screenExpand = 3f;                // units around the picture that still count as seen
    public float m_shakeTime = 0.25f;
    public ScreenMarker m_topMarker = null!, m_leftMarker = null!, m_bottomMarker = null!, m_rightMarker = null!;

    public float m_shakeTimer, m_shakeFactor = 1f;

    private Camera m_camera = null!;
    private Bounds m_focusArea;
    private float m_smoothVelocityY;
    private float m_fieldOfViewExtra, m_fieldOfViewExtraVel, m_fieldOfViewExtraDesired, m_heroFieldOfView;
    private Vector3 m_lastPos, m_currPos, m_deltaPos, m_oldEndPos, m_shake, m_currOffset, m_targetOfsset;
    private SceneObject? m_beginMarker, m_endMarker;

    public static CameraFollow? I { get => Only<CameraFollow>.One; private set => Only<CameraFollow>.One = value; }

    public bool IsActive { get; set; } = true;

    protected override void OnCreated()
    {
        I = this;
        m_camera = Object.Get<Camera>()!;
    }

    protected override void OnFirstFrame()
    {
        if (target.Exists()) CreateFocusArea();
        m_lastPos = m_currPos = Object.Position;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        if (I == this) I = null;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        I = this;
    }

    protected override void OnLateFrame()
    {
        float wanted = m_fieldOfViewExtraDesired + m_heroFieldOfView;
        m_fieldOfViewExtra = Smooth.Damp(m_fieldOfViewExtra, wanted, ref m_fieldOfViewExtraVel, VIEW_TIME, Delta, VIEW_SPEED);
        m_camera.ViewAngle = WidthAngle(CalcVertivalFOV(m_horizontalFOV, Aspect) + m_fieldOfViewExtra);
        UpdateShake();
        m_currOffset += EASE * KVO.Math.StepToDesiredVector3(m_currOffset, m_targetOfsset, OFFSET_STEP);
        if (target.Exists()) Follow(target);
        m_lastPos = m_currPos;
        m_currPos = Object.Position;
        m_deltaPos = m_currPos - m_lastPos;
    }

    public Vector3 GetLastPos() => m_lastPos;
    public Vector3 GetCurrPos() => m_currPos;
    public Vector3 GetDeltaPos() => m_deltaPos;
    public SceneObject? GetBeginMarker() => m_beginMarker;
    public SceneObject? GetEndMarker() => m_endMarker;
    public void SetBeginMarker(SceneObject? tm) => m_beginMarker = tm;

    /// <param name="resest">At once; else the right limit glides there.</param>
    public void SetEndMarker(SceneObject? tm, bool resest)
    {
        SceneObject? from = resest || !m_endMarker.Exists() ? tm : m_endMarker;
        if (from.Exists()) m_oldEndPos = from.Position;
        m_endMarker = tm;
    }

    public Vector3 GetTargetOffset() => m_targetOfsset;
    public void SetTargetOffset(Vector3 targetOffset) => m_targetOfsset = targetOffset;

    /// <param name="desired">Degrees from bottom to top.</param>
    public void SetExtraFieldOfView(float desired) => m_fieldOfViewExtraDesired = desired;

    /// <summary>The hero's charge narrows whatever view others have asked for.</summary>
    public void SetHeroFieldOfView(float extra) => m_heroFieldOfView = extra;

    public void Shake(float factor)
    {
        m_shakeTimer = m_shakeTime;
        m_shakeFactor = factor;
    }

    /// <summary>Shows as much height as on a screen of 4 to 3.</summary>
    public void Fix43Screen() => SetExtraFieldOfView(CalcVertivalFOV(m_horizontalFOV, WIDE_SCREEN) - CalcVertivalFOV(m_horizontalFOV, Aspect));

    /// <returns>Degrees from bottom to top.</returns>
    public static float CalcVertivalFOV(float hFOVInDeg, float aspectRatio) =>
        2f * MathF.Atan(MathF.Tan(hFOVInDeg * MathF.PI / 360f) / aspectRatio) * 180f / MathF.PI;

    public void ResetPos()
    {
        CreateFocusArea();
        m_lastPos = m_currPos = Object.Position;
        m_deltaPos = default;
        UpdateMarkers();
        if (m_endMarker.Exists()) m_oldEndPos = m_endMarker.Position;
    }

    public bool IsOutLeft(Vector3 pos) => pos.X < m_leftMarker.GetPos().X - m_screenExpand;
    public bool IsOutRight(Vector3 pos) => pos.X > m_rightMarker.GetPos().X + m_screenExpand;
    public bool IsFullyOutside(Vector3 pos) => IsOutLeft(pos) || IsOutRight(pos);

    public bool IsInActiveArea(Vector3 pos, float expand) =>
        pos.X >= m_leftMarker.GetPos().X - m_screenExpand - expand && pos.X <= m_rightMarker.GetPos().X + m_screenExpand + expand;

    public bool IsOutSideScreen(Vector3 pos, float expand) => IsOutSideScreen(pos, out _, out _, expand);

    public bool IsOutSideScreen(Vector3 pos, out ScreenMarker.Marker xPos, out ScreenMarker.Marker yPos, float expand)
    {
        float spare = m_screenExpand + expand;
        xPos = pos.X < m_leftMarker.GetPos().X - spare ? ScreenMarker.Marker.Left
            : pos.X > m_rightMarker.GetPos().X + spare ? ScreenMarker.Marker.Right : ScreenMarker.Marker.Count;
        yPos = pos.Y < m_bottomMarker.GetPos().Y - spare ? ScreenMarker.Marker.Bottom
            : pos.Y > m_topMarker.GetPos().Y + spare ? ScreenMarker.Marker.Top : ScreenMarker.Marker.Count;
        return xPos != ScreenMarker.Marker.Count || yPos != ScreenMarker.Marker.Count;
    }

    private float Aspect => World.Screen.Size.X / World.Screen.Size.Y;

    private float WidthAngle(float heightAngle) => 2f * MathF.Atan(MathF.Tan(heightAngle * MathF.PI / 360f) * Aspect) * 180f / MathF.PI;

    private void UpdateMarkers()
    {
        m_topMarker.UpdatePos();
        m_leftMarker.UpdatePos();
        m_bottomMarker.UpdatePos();
        m_rightMarker.UpdatePos();
    }

    private void UpdateShake()
    {
        m_shake = default;
        if (m_shakeTimer < 0f) return;
        m_shake = World.Dice.InSphere() * (SHAKE * m_shakeFactor * m_shakeTimer / m_shakeTime);
        m_shakeTimer -= Delta;
    }

    private void Follow(Controller2D hero)
    {
        float height = MathF.Abs(m_bottomMarker.GetPos().Y - m_topMarker.GetPos().Y);
        UpdateFocusArea(hero.m_collider.Bounds, hero.collisions.below, height * AIR_PART);
        Vector2 focus = (m_focusArea.Min + m_focusArea.Max) * 0.5f;
        Vector3 place = Object.Position;
        float y = Smooth.Damp(place.Y, focus.Y + verticalOffset, ref m_smoothVelocityY, verticalSmoothTime, Delta);
        if (IsActive) place = new Vector3(focus.X, KeepInPicture(y, hero.m_collider.Bounds, height * 0.5f), -DISTANCE);

        float half = (m_rightMarker.GetPos().X - m_leftMarker.GetPos().X) * 0.5f;
        float input = hero.m_playerInput.X, nudge = 0f;
        if (m_beginMarker.Exists() && m_beginMarker.Position.X >= place.X - half)
        {
            nudge = input > 0f ? NUDGE : 0f;
            place.X = m_beginMarker.Position.X + half + nudge;
        }
        if (m_endMarker.Exists())
        {
            m_oldEndPos += EASE * KVO.Math.StepToDesiredVector3(m_oldEndPos, m_endMarker.Position, END_STEP);
            if (m_oldEndPos.X <= place.X + half) place.X = m_oldEndPos.X - half - (input < 0f ? NUDGE : nudge);
        }
        Object.Position = place + m_shake + m_currOffset;    // these may pass the markers
    }

    /// <summary>Whoever a spring throws high, or who falls deep, is faster than the view.</summary>
    private static float KeepInPicture(float y, Bounds hero, float half) => MathF.Min(MathF.Max(y, hero.Max.Y + OVERHEAD - half), hero.Min.Y - UNDERFOOT + half);

    private void CreateFocusArea()
    {
        Bounds hero = target!.Object.Get<BoxCollider>()!.Bounds;
        float x = (hero.Min.X + hero.Max.X) * 0.5f;
        m_focusArea = new Bounds(new Vector2(x - focusAreaSize.X * 0.5f, hero.Min.Y), new Vector2(x + focusAreaSize.X * 0.5f, hero.Min.Y + focusAreaSize.Y));
    }

    /// <summary>The area moves as little as it must to hold the hero's middle. In a jump it rests.</summary>
    private void UpdateFocusArea(Bounds hero, bool onGround, float airLimit)
    {
        Vector2 middle = (hero.Min + hero.Max) * 0.5f;
        Vector2 shift = middle - Vector2.Clamp(middle, m_focusArea.Min, m_focusArea.Max);
        if (!onGround && MathF.Abs(middle.Y - m_focusArea.Min.Y) <= airLimit) shift.Y = 0f;
        m_focusArea = new Bounds(m_focusArea.Min + shift, m_focusArea.Max + shift);
    }
}
