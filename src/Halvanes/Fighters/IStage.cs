namespace Halvanes;

/// <summary>Where fighters meet: it keeps their shots and blasts, and knows the hero. A level is one, the theatre of moves another.</summary>
public interface IStage
{
    /// <summary>The theatre while it plays, else the level.</summary>
    static IStage? I => UIComboPreviewVUZ.I is { m_isPreview: true } theatre ? theatre : Level.I;

    Player Hero { get; }

    /// <summary>Every move is his, at this level; null: those that he has bought.</summary>
    int? ShownLevel => null;

    /// <summary>Times a jump of a level.</summary>
    float JumpFactor => 1f;

    Bullet? Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc gun);
    DamageExplosion? ExplosionAt(Vector3 pos, string exName);
}
