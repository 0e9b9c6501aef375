/*
 * Makes the field map a chooser of warp gates and carries out the journey. SetOpenInfoFromPortal
 * swaps the area labels for the gates, OnClick_PortalTravel warps the player, and HidePortals,
 * called whenever the window is hidden, restores the plain map. The choice is kept in
 * UserDataStorage.WorldInfo, and FindSelectedPortal looks it up afresh each time.
 */
using System.Numerics;
using Engine;

// A warp gate opens the map to let the player choose another gate of the field, and closes it when he steps out.
public sealed partial class UI_FieldMap_Popup
{
    public SceneObject m_PortalGroup;
    public UI_PortalContainer m_PortalContainer;
    public Button m_ButtonPortalTravel;

    public bool m_OpenFromPortal { get; private set; }

    private static WorldInformation Selection => UserDataStorage.WorldInfo.Value;

    /// <summary>The gate at which the player stands comes last: it is closed to him.</summary>
    private static List<UI_Portal.Data> Portals =>
    [
        .. from area in AreaManager.instance.GetAreaList()
           let portal = area.WarpPortal
           let place = AreaManager.instance.GetAreaStartPosition(area.AreaData.ID)
           where portal.Exists() && place is not null
           orderby portal.m_playerInPortal
           select new UI_Portal.Data(place, area.AreaData, portal.IsActivePortal && !portal.m_playerInPortal),
    ];

    public void SetOpenInfoFromPortal()
    {
        m_OpenFromPortal = m_PortalGroup.Active = true;
        m_AreaPoints.Active = false;
        SelectMapType(TabMapTypes.Field);
        // The picture's corners (0, 0) and (800, 480) become world positions, whose X and Z span
        // the field's rectangle; the height is dropped.
        var (low, high) = (Scene.GetMinimapToWorldPosition(Vector2.Zero, MAP_IMAGE_SIZE), Scene.GetMinimapToWorldPosition(MAP_IMAGE_SIZE, MAP_IMAGE_SIZE));
        m_PortalContainer.UpdateView(Scene.CurrentScene!.SceneID, Rect.Between(new(low.X, low.Z), new(high.X, high.Z)), Portals);
    }

    public void OnClick_PortalTravel()
    {
        // The gate is looked up before closing, because hiding the map resets the selection.
        var (portal, player) = (FindSelectedPortal(), CharacterManager.instance.Player);
        if (!portal.Exists() || !player.Exists() || player.IsDie())
            return;

        OnClick_Close();
        // Runs on MovieSceneManager, as this window stops its own routines when it is hidden.
        MovieSceneManager.instance.StartRoutine(MovieSceneManager.instance.CO_PlayerWarp(portal.Owner.Position, portal.Owner.WorldAngles));
    }

    private static WarpPortalEventObject? FindSelectedPortal()
    {
        var selected = Portals.Find(static portal => Selection.IsSelectedPortal(UtilCode.GetFieldObjectIndex(Scene.CurrentScene!.SceneID, portal.mapObjData.ID)));
        // Without a selected gate area 0 is asked for, and an area that does not exist gives null.
        var area = AreaManager.instance.GetArea(selected?.areaData.ID ?? 0);
        return area.Exists() ? area.WarpPortal : null;
    }

    private void HidePortals()
    {
        // An ordinary closing must leave the shared selection alone, so only a map opened from a
        // gate resets it.
        if (m_OpenFromPortal)
            Selection.InitSelection();
        m_OpenFromPortal = m_PortalGroup.Active = false;
        m_AreaPoints.Active = true;
    }
}
