using StateMachine;

namespace Halvanes;

/// <summary>What comes from above, and his way up.</summary>
public partial class FinalBoss
{
    private readonly List<WindCollider> m_windColliders = [];    // pieces that fall

    /// <summary>One more, above where the hero is.</summary>
    /// <param name="above">Units from the picture's edge.</param>
    /// <param name="floor">Where it breaks.</param>
    private void DropPiece(float above, float floor)
    {
        if (CameraFollow.I is not { } camera) return;
        WindCollider piece = m_windPool.Get().Get<WindCollider>()!;
        piece.Object.SetActive(true);
        piece.Object.Position = new Vector3(Hero.m_centerPos.Position.X, camera.m_topMarker.GetPos().Y + above, 0f);
        piece.Init(m_bossCfg.m_velBullet, m_bossCfg.m_originRotate, floor);
        if (!m_windColliders.Contains(piece)) m_windColliders.Add(piece);
    }

    /// <param name="lowest">Below it a piece is forgotten.</param>
    private void MovePieces(int damage, float lowest)
    {
        for (int i = m_windColliders.Count - 1; i >= 0; i--)
        {
            WindCollider piece = m_windColliders[i];
            piece.OnUpdate(Delta, m_bossCfg.m_acclerateBullet, m_bossCfg.m_accelerateRotateBullet);
            if (piece.IsWhole && piece.WindCol.Bounds.Touches(Hero.GetColliderBounds())) Hurt(damage, World.Dice.Int(0, 2) * 2 - 1);
            if (piece.Object.Position.Y >= lowest) continue;
            piece.Object.SetActive(false);
            m_windColliders.RemoveAt(i);
        }
    }

    private void ForgetPieces()
    {
        foreach (WindCollider piece in m_windColliders) piece.Object.SetActive(false);
        m_windColliders.Clear();
    }

    /// <summary>Drums until the ceiling answers: four pieces. He drums on until the last one has gone.</summary>
    private sealed class FinalBStateWindAtk(FinalBoss boss) : State
    {
        private const float TIME_ATK = 2.5f, TIME_SHOOT = 0.5f;    // seconds that pieces fall, and between two
        private const float OFFSET = 1f;                           // units above the picture
        private const float DEPTH = 280f;                          // units below him at which a piece has gone
        private const float SOUND_EACH = 0.2f;                     // seconds
        private const int SOUNDS = 4, LOUD = 2;                    // blows that are heard, and those before it rumbles

        private float m_cTime, m_cAtkTime, m_cTimePlayeSound;
        private int m_cPlaySound;

        public override void Init()
        {
            m_cTime = m_cAtkTime = m_cTimePlayeSound = 0f;
            m_cPlaySound = 0;
            boss.ForgetPieces();
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.WindAtk, true);
        }

        public override void Act()
        {
            m_cTime += boss.Delta;
            m_cAtkTime += boss.Delta;
            Sound();
            if (m_cTime < TIME_ATK && m_cAtkTime >= TIME_SHOOT)
            {
                m_cAtkTime = 0f;
                boss.DropPiece(OFFSET, boss.Object.Position.Y);
                CameraFollow.I?.Shake(1f);
            }
            boss.MovePieces(boss.m_bossCfg.m_windAtk, boss.Object.Position.Y - DEPTH);
        }

        public override bool Decision() => m_cTime >= TIME_ATK && boss.m_windColliders.Count == 0;
        public override void Reset() => boss.ForgetPieces();

        private void Sound()
        {
            m_cTimePlayeSound += boss.Delta;
            if (m_cTimePlayeSound < SOUND_EACH || m_cPlaySound >= SOUNDS) return;
            m_cTimePlayeSound = 0f;
            SoundManager.PlaySoundEvent("event:/gameplay/BossDragon/RockImpactHeavySlam");
            if (++m_cPlaySound > LOUD) SoundManager.PlaySoundEvent("event:/gameplay/BossDragon/RockEarthquakeFallDown");
        }
    }

    /// <summary>Lifts himself by his own hat, and the fire follows. Floors come out of nothing: up, and quickly.</summary>
    private sealed class FinalBStateFly(FinalBoss boss) : State
    {
        private const float SHOOT_TIME = 1.5f;                      // seconds between two shots
        private const float THROUGH_GARBAGE_TIME = 3f;              // seconds until pieces fall again
        private const float THROUGH_PART_TIME = 0.75f;              // seconds between two of them
        private const int THROUGH_TIMES = 4;                        // pieces each time
        private const int SLACK = 6;                                // floors' times that he still flies when all are there
        private const float OFFSET = 3f;                            // units above the picture

        private Bone? m_head2Bone;
        private float m_cTime, m_distanceFly, m_cShootTime, m_cTimeThrough, m_cTimeThroughtPart, m_timeHide, m_cHideTime;
        private int m_cThroughTime, m_indexPlf;
        private bool m_isDoneFLy;

        public override void Init()
        {
            m_head2Bone ??= boss.m_skel.FindBone("GUN_center");
            m_cTime = m_cShootTime = m_cTimeThrough = m_cTimeThroughtPart = m_cHideTime = 0f;
            m_cThroughTime = m_indexPlf = 0;
            m_isDoneFLy = false;
            m_distanceFly = boss.m_newPlfPos.Position.Y - boss.Object.Position.Y;
            m_timeHide = boss.m_bossCfg.m_flyTime / (boss.m_monos.Count + SLACK);
            boss.ForgetPieces();
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.ActiveDummyPlf(false);
            boss.ActiveMassTrap(false);
            if (CameraFollow.I is { } camera)
            {
                camera.SetExtraFieldOfView(FLIGHT_VIEW);
                camera.verticalOffset = FLIGHT_HEIGHT;
                camera.Shake(1f);
            }
            Level.I!.m_bossHealthUI?.MoveUp();
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.Fly, true);
        }

        public override void Act()
        {
            if (boss.Hero.IsDeath()) return;
            if (!m_isDoneFLy) Rise();
            Shoot();
            ShowFloors();
            m_cTimeThrough += boss.Delta;
            if (m_cTimeThrough < THROUGH_GARBAGE_TIME) return;
            m_cTimeThroughtPart += boss.Delta;
            if (m_cTimeThroughtPart >= THROUGH_PART_TIME)
            {
                m_cTimeThroughtPart = 0f;
                if (m_cThroughTime < THROUGH_TIMES) boss.DropPiece(OFFSET, boss.m_fireTrap.Object.Position.Y);
                m_cThroughTime++;
            }
            boss.MovePieces(boss.m_bossCfg.m_flyWindAtk, CameraFollow.I is { } camera ? camera.m_bottomMarker.GetPos().Y - camera.m_screenExpand : 0f);
        }

        /// <summary>The end of the first shower after his flight.</summary>
        public override bool Decision()
        {
            if (m_cThroughTime < THROUGH_TIMES || boss.m_windColliders.Count > 0) return false;
            m_cTimeThrough = 0f;
            m_cThroughTime = 0;
            return m_isDoneFLy;
        }

        public override void Reset() => boss.ForgetPieces();

        private void Rise()
        {
            float way = m_distanceFly * MathF.Min(boss.Delta, boss.m_bossCfg.m_flyTime - m_cTime) / boss.m_bossCfg.m_flyTime;
            m_cTime += boss.Delta;
            boss.Object.Move(new Vector2(0f, way));
            boss.RaiseFire(way);
            boss.BurnBelts();
            if (m_cTime < boss.m_bossCfg.m_flyTime) return;
            m_isDoneFLy = true;
            ShowArena();
        }

        private void Shoot()
        {
            m_cShootTime += boss.Delta;
            if (m_cShootTime < SHOOT_TIME) return;
            m_cShootTime = 0f;
            boss.m_skel.SetAnimNoLoop(FinalBossSkel.EAnim.FlyShoot, () => boss.m_skel.SetAnim(FinalBossSkel.EAnim.Fly, true), _ =>
            {
                Vector3 way = boss.Hero.m_centerPos.Position - m_head2Bone!.Position;
                boss.Shoot(boss.m_flyGun, boss.m_bossCfg.m_flyShootAtk, m_head2Bone.Position, new Vector2(way.X, way.Y));
            });
        }

        private void ShowFloors()
        {
            m_cHideTime += boss.Delta;
            if (m_cHideTime < m_timeHide || m_indexPlf >= boss.m_monos.Count) return;
            m_cHideTime = 0f;
            boss.m_monos[m_indexPlf++].SetActive(true);
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/SupriseAppear");
        }
    }
}
