using Engine;

/// <summary>A guild's turret, which wakes when the battle is fought.</summary>
[NamedController]
public sealed class GuildWarTurretController : TurretController
{
    protected override bool NeedToActivate() => GuildWarManager.instance.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        GuildWarManager.instance.OnGuildWarStateChanaged.Add(OnGuildWarStateChanaged);
    }

    protected override void WhenDisabled()
    {
        GuildWarManager.instance.OnGuildWarStateChanaged.Remove(OnGuildWarStateChanaged);
        base.WhenDisabled();
    }

    private void OnGuildWarStateChanaged(GuildWarType type, GuildWarMatchupState state) => WakeOrRest();
}

/// <summary>A wall before a guild's start. It is gone as soon as the battle is fought.</summary>
public sealed class GuildWarWallEffect : EventObject
{
    public override void WhenEntered(Collider other) { }

    public override void WhenLeft(Collider other) { }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (GameAppPrePlay.IsPrePlay)
            return;
        var war = GuildWarManager.instance;
        war.OnGuildWarStateChanaged.Add(CheckGuildWarState);
        CheckGuildWarState(war.CurrentGuildWarType, war.CurrentGuildWarStateType);
    }

    protected override void WhenDestroyed() => GuildWarManager.instance.OnGuildWarStateChanaged.Remove(CheckGuildWarState);

    private void CheckGuildWarState(GuildWarType type, GuildWarMatchupState state)
    {
        if (state is GuildWarMatchupState.MATCH_IN_PLAY or GuildWarMatchupState.MATCH_FINISHED)
            DeactiveEventObject();
        else
            ActiveEventObject();
    }
}

/// <summary>Shows above a base who holds it: the more it belongs to a side, the brighter it shines in its colour.</summary>
public sealed class GuildWarBaseConquestEffect : EventObject
{
    private static readonly List<GuildWarBaseConquestEffect> m_all = [];

    private float m_ConquestSideRatio;

    public Color m_AllyColor = Color.White;
    public Color m_EnemyColor = Color.Black;

    /// <summary>Each keeps its own alpha.</summary>
    public ShapeEmitter[] m_ChangeColorRenderers = [];

    /// <param name="objectIndex">Its row on the map.</param>
    public static GuildWarBaseConquestEffect? Find(int objectIndex) => m_all.Find(effect => effect.RefMapObjectData?.ID == objectIndex);

    /// <param name="ratio">1 when the own guild holds it, -1 when the other does.</param>
    public void SetConquestSideRatio(float ratio)
    {
        if (ratio == m_ConquestSideRatio)
            return;
        m_ConquestSideRatio = ratio;
        Tint();
    }

    public override void WhenEntered(Collider other) { }

    public override void WhenLeft(Collider other) { }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        m_all.Add(this);
        Tint();
    }

    protected override void WhenDestroyed() => m_all.Remove(this);

    private void Tint()
    {
        var (side, strength) = (m_ConquestSideRatio > 0 ? m_AllyColor : m_EnemyColor, MathF.Abs(m_ConquestSideRatio));
        foreach (var part in m_ChangeColorRenderers)
            part.Color = new Color(side.R * strength, side.G * strength, side.B * strength, part.Color.A);
    }
}
