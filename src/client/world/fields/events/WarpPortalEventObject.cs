using Engine;

/// <summary>A gate within a map. Automatic play is warped along its path; a player who comes here gets the field map to choose from.</summary>
public sealed class WarpPortalEventObject : EventObject
{
    [Optional] public SceneObject? m_activeEffect;
    [Optional] public UI_RoutePortal? m_marker;

    /// <summary>It is the exit of an area, which quests switch on.</summary>
    public bool m_isAreaEndPortal;

    /// <summary>The next entry warps, also in manual play.</summary>
    public bool m_forceWarp;
    [Optional] public bool m_playerInPortal;

    public bool IsActivePortal { get; private set; }

    public void SetActiveEffect(bool active)
    {
        IsActivePortal = active;
        if (m_activeEffect.Exists())
            m_activeEffect.Active = active;
        if (m_marker.Exists())
            m_marker.SetPortalInfo(this);
    }

    public override void WhenEntered(Collider other)
    {
        if (!IsPlayer(other) || !PlayerController.TryGetCurrent(out var controller))
            return;

        m_playerInPortal = true;
        if (controller.m_usedWarp)
            controller.m_usedWarp = false;
        else if (m_forceWarp || controller.IsAutoPlay && !controller.IsAutoTypePosition)
            WarpAlongPath(CharacterManager.instance.Player!);
        else if (!controller.IsPassingBy(Owner.Position))
            OpenFieldMap();
    }

    public override void WhenLeft(Collider other)
    {
        if (!IsPlayer(other))
            return;

        m_playerInPortal = false;
        if (PacketFlow.TryGetScreen<UI_FieldMap_Popup>(out var map) && map.Owner.Active && map.m_OpenFromPortal)
            map.Owner.Active = false;
    }

    /// <summary>Who walks into it wants to be asked.</summary>
    private static void OpenFieldMap()
    {
        using var scope = Intent.User.Resume();
        UIManager.instance.OnOpenUi.DoEach("UI_FieldMap_Popup(Clone)");
        var map = UIManager.instance.GetOrNew<UI_FieldMap_Popup>();
        if (!map.Exists())
            return;
        map.Owner.Active = true;
        map.SetOpenInfoFromPortal();
    }

    private void WarpAlongPath(CharacterObject player)
    {
        m_forceWarp = false;
        var area = AreaManager.instance.GetCurPathArea();
        var entry = area.Exists() ? area.WarpPortal : null;
        if (!area.Exists() || !entry.Exists() || !entry.IsActivePortal || entry == this)
            return;

        StartRoutine(MovieSceneManager.instance.CO_PlayerWarp(entry.Owner.Position, entry.Owner.WorldAngles));
        if (player.AreaID == area.AreaData.ID)
            player.ReportBorder(player.AreaID, E_REGION_ACTION.ENTER);
    }
}
