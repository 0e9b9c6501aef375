/*
 * Turns a click on the map or on a list row into a journey of the character. Both ways ask
 * WhyNotTrace first, which gives the message for a refusal or null, and then hand the target to
 * FieldManager. In patrol editing a map click becomes a patrol point instead. m_SelectedObjectInfo
 * remembers the entry that is followed, while ShowDestination sets the flag and the label.
 */
using System.Numerics;
using Engine;

// Sends the player to a place that he has clicked, or to an entry of the list.
public sealed partial class UI_FieldMap_Popup : IClickTarget
{
    private const float GroundRayHeight = 1400;

    public void WhenClicked(Pointer pointer)
    {
        // Drags, and presses that landed on something other than the picture itself, are no orders
        // to walk.
        if (pointer.PressedHit != m_ImageMap.Owner || pointer.HasMoved)
            return;

        m_MapObjectOptionController.HideUserOptionPanel();
        // Subtracting the rectangle's minimum makes the point count from the lower left corner:
        // with a minimum of (-400, -240), a local (0, 0) becomes (400, 240).
        var point = m_ImageMap.Box.FromScreen(pointer.PressedAt) - m_ImageMap.Box.Rect.Min;
        var position = SceneManager.GetPositionOnMap(Scene.GetMinimapToWorldPosition(point, MAP_IMAGE_SIZE), GroundRayHeight);
        // The check may shift the position, and both branches below use the shifted one.
        if (WhyNotTrace(ref position, checkNavigation: true) is { } refusal)
            Tell(refusal);
        else if (m_PatrolType == PatrolType.Edit)
            AddPatrolPoint(position);
        else
            MoveTo(position);
    }

    public void ClearTraceInfo()
    {
        m_SelectedObjectInfo.TraceObject = null;
        foreach (var row in m_FieldObjectItems)
            row.SetActiveTrace(false);
    }

    public void ClearFlagMarker() => m_MarkerController.UpdateMarker_Flag(false, Vector2.Zero);

    /// <param name="position">May be moved onto walkable ground.</param>
    private static TextEnum? WhyNotTrace(ref Vector3 position, bool checkNavigation)
    {
        // The first failing test decides the message. Navigation comes last and is the only one
        // that is passed the position by reference.
        if (!PlayerController.TryGetCurrent(out var controller) || !controller.APIMoving.CanMove())
            return TextEnum.WING_FLY_MESSAGE_09;
        if (!FieldManager.instance.CanTracePosition(position))
            return TextEnum.WING_FLY_MESSAGE_10;
        if (checkNavigation && controller.APINav.CanNavigation(ref position) != CanNavigationResults.Ok)
            return TextEnum.WING_FLY_MESSAGE_03;
        return null;
    }

    private static void StartTrace(MapObjectMarker entry)
    {
        var field = FieldManager.instance;
        var target = entry.MapObjectInstance;
        // An entry without a live, active object can only be approached by its position, so this
        // case must come before those that use the target.
        if (!target.Exists() || !target.Active || entry.Type == MarkerTypes.PortalDungeonOn)
            field.StartTracePosition(entry.Position, 0, TracingType.Position);
        else if (entry.Type == MarkerTypes.NPC)
            field.StartTracingStaticObject(target, 0);
        else if (entry is MapObjectMarker_Player { IsFriend: true, LivingObject: var friend })
            field.GoUpTo(friend);
        else
            field.StartTraceMovingObject(target);
    }

    private void MoveTo(Vector3 position)
    {
        // The flag appears only if the walk was accepted, but the old trace record is dropped in
        // both cases.
        if (FieldManager.instance.StartTracePosition(position, 0, TracingType.Position))
            ShowDestination(position, UI_MapChaseIndicator.TextType.Moving);
        ClearTraceInfo();
        // The new walk may have ended a patrol, so its state is read again.
        UpdateViewPatrol();
    }

    private void OnRowTraced(UI_FieldObjectListItem sender)
    {
        if (EntryAt(sender.IndexAtData) is not { } entry)
            return;

        // This position serves the check alone; StartTrace takes its target from the entry.
        var position = entry is MapObjectMarker_Player { CharacterObjectInstance: var character } && character.Exists()
            ? FieldManager.AimAt(character.Owner)
            : entry.Position;
        if (WhyNotTrace(ref position, checkNavigation: Scene.IsNeedWing()) is { } refusal)
        {
            Tell(refusal);
            return;
        }

        // Clearing the old trace takes the flag and the label away, so they come after it.
        SetActiveObject(false);
        FieldManager.instance.ClearTracing(false);
        StartTrace(entry);
        (m_SelectedObjectInfo.SelectedTabIndex, m_SelectedObjectInfo.SelectedObject) = (ObjectTab, entry);
        // The entry stays selected even if no trace began, but it is recorded as traced only when
        // one did.
        if (!FieldManager.instance.IsTracing)
            return;

        (m_SelectedObjectInfo.TraceTabIndex, m_SelectedObjectInfo.TraceObject) = (ObjectTab, entry);
        ShowDestination(entry.Position, UI_MapChaseIndicator.TextType.Tracking);
    }

    private void ShowDestination(Vector3 position, UI_MapChaseIndicator.TextType label)
    {
        m_MarkerController.UpdateMarker_Flag(true, ToMap(position));
        UI_MapChaseIndicator.Show(label);
    }
}
