using Engine;

/// <summary>A portal to another scene. Its map event says where it leads.</summary>
public sealed class PortalEventObject : EventObject
{
    /// <summary>Shown while the player's level is too low for that scene.</summary>
    public SceneObject m_GateLock;
    public Label m_levelText;

    /// <summary>The player has walked into it and not left it.</summary>
    [Optional] public bool m_enterPlayer;

    public bool IsLocked => m_GateLock.Active;

    private MapEventData? Link => m_eventHandler?.GetMapEventDataList(MapEventData.ConditionType.EnterPortal).Find(static data => data.IsPortalLink);

    /// <summary>0 when it leads nowhere.</summary>
    public int GetLinkedMapID() => Link?.ActionField ?? 0;

    public void OnUpdatePortal(int level, ParameterType param)
    {
        if (Link is not { } link || SceneDataTable.instance.Get(link.ActionField) is not { } target)
            return;

        m_GateLock.Active = level < target.LimitLevel;
        m_levelText.Text = $"Lv {target.LimitLevel}";
        if (link.Realm >= 1 && CharacterManager.instance.Player is var player && player.Exists() && link.Realm != (int)player.Realm)
            Owner.Active = false;
    }

    public override void WhenEntered(Collider other)
    {
        if (IsPlayer(other))
            Enter(CharacterManager.instance.Player!);
    }

    public void Enter(CharacterObject player)
    {
        if (!MayTravel(player))
            return;

        // The server would refuse him only after he has left this map.
        if (IsLocked)
        {
            ExplainLock();
            return;
        }
        m_enterPlayer = true;

        // Who walks into it wants to be asked.
        using var scope = Intent.User.Resume();
        m_eventHandler?.EnterPortal(player.LivingData.Level);
    }

    public void ExplainLock() => UI_BMessageLine.Show(TextDataTable.instance.GetTextFormat(TextEnum.PORTAL_LEVEL_TOO_LOW, m_levelText.Text));

    public override void WhenLeft(Collider other)
    {
        if (IsPlayer(other))
            m_enterPlayer = false;
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (CharacterManager.instance.Player is var player && player.Exists())
            SourceValueManager<int>.Bind(OnUpdatePortal, player.LivingData.LevelChanged, getValue: true);
    }

    protected override void WhenDestroyed() => SourceValueManager<int>.Unbind(OnUpdatePortal);

    /// <summary>Only a player who walks enters a portal, not one who is put or pushed there.</summary>
    private bool MayTravel(CharacterObject player) =>
        !MovieSceneManager.instance.WaitMovieScene
        && !SceneManager.instance.IsPlayerBattleMode && SceneManager.instance.CurrentScene is { } scene && scene.IsOpenFor(player.Realm)
        && player.Controllers.BController is PlayerController { AIState: not (AIStateTypes.None or AIStateTypes.Idle or AIStateTypes.Stun) } controller
        && !controller.IsPassingBy(Owner.Position);
}
