/*
 * Lets the player place patrol points on the field map, send his character round them and call him
 * back. The state is m_PatrolType, and SetPatrolType writes it and sets the controls to match. The
 * points themselves live in UserDataStorage.PatrolPathInformation, from which DrawPatrolPoints
 * redraws markers and buttons after a change. Whether a patrol is running is known to
 * FieldManager, and UpdateViewPatrol reads it back from there.
 */
using System.Numerics;
using Engine;

// The player draws a round of up to five points, which his character then walks and hunts along.
public sealed partial class UI_FieldMap_Popup
{
    private PatrolType m_PatrolType;
    private bool m_showPatrolPoint = true;

    /// <summary>All controls of the patrol; only fields have them, no towns.</summary>
    public SceneObject m_PatrolView;
    public Label m_PatrolButtonText;
    public SceneObject m_PatrolOnTheScout;
    public SceneObject m_PatrolNotice;
    public SceneObject m_PatrolPointGroup;
    public UI_Tab m_TabPatrol;
    public Image m_PatrolScoutIcon;
    /// <summary>
    /// Runs parallel to m_PatrolMarkers: DrawPatrolPoints counts by the markers and takes the
    /// button of the same index, so there must be at least as many buttons.
    /// </summary>
    public Image[] m_PatrolPointButtons = [];

    /// <summary>Holds the points' markers on the map.</summary>
    public SceneObject m_PatrolArea;
    public Image[] m_PatrolMarkers = [];

    public enum PatrolType
    {
        None = 0,
        Edit = 1,
        Scout = 2,
    }

    private static PatrolPathInformation PatrolPath => UserDataStorage.PatrolPathInformation;

    /// <summary>
    /// One button steps through the states: None goes to Edit, Edit goes to Scout if the path has a
    /// point and back to None if it has none, and Scout asks before it stops. An infiltration scene
    /// refuses in whatever state.
    /// </summary>
    public void Btn_PatrolClick()
    {
        LatePresses.TakeAsOne();
        if (Scene.IsInfiltration)
            Tell(TextEnum.UI_Patrol_Msg_06);
        else if (m_PatrolType == PatrolType.None)
            SetPatrolType(PatrolType.Edit, showPoints: true);
        else if (m_PatrolType == PatrolType.Scout)
            UI_BMessageBox.ShowOkCancel(TextEnum.UI_Patrol_Popup_02).OnOK = StopScouting;
        else if (PatrolPath.GetPatrolPathCount() > 0)
            StartScouting();
        else
            SetPatrolType(PatrolType.None, showPoints: false);
    }

    public void Btn_PatrolScoutIcon()
    {
        LatePresses.TakeAsOne();
        // While points are being edited they stay visible, so the icon does nothing then.
        if (m_PatrolType != PatrolType.Edit)
            SetPatrolType(m_PatrolType, !m_showPatrolPoint);
    }

    public void Btn_PatrolPointClick(int index)
    {
        if (PatrolPath.GetPatrolPathByIndex(index) is null)
            return;

        PatrolPath.RemovePatrolPath(index);
        DrawPatrolPoints();
    }

    public void TabPatrol_OnSelectedIndexChanged(int index)
    {
        // The path is switched first, because SetPatrolType redraws the points of the current one.
        PatrolPath.SetPatrolPathIndex(index);
        SetPatrolType(PatrolType.Edit, showPoints: true);
    }

    private void UpdateViewPatrol()
    {
        // Must be set before SetPatrolType, which reads it to keep the markers hidden outside
        // fields.
        m_PatrolView.Active = Scene.IsTypedScene(SceneData.SceneType.Field);
        SetPatrolType(m_PatrolView.Active && FieldManager.instance.IsPatrol() ? PatrolType.Scout : PatrolType.None, m_showPatrolPoint);
    }

    private void SetPatrolType(PatrolType type, bool showPoints)
    {
        (m_PatrolType, m_showPatrolPoint) = (type, showPoints);
        m_PatrolNotice.Active = m_PatrolPointGroup.Active = type == PatrolType.Edit;
        m_PatrolOnTheScout.Active = type == PatrolType.Scout;
        m_PatrolButtonText.ShowIf(type != PatrolType.Scout);
        m_PatrolButtonText.Text = (type == PatrolType.Edit ? TextEnum.UI_Patrol_Btn_02 : TextEnum.UI_Patrol_Btn_01).Text();
        m_PatrolScoutIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(showPoints ? "Bt_EquipView" : "Bt_EquipViewOff");
        m_PatrolArea.Active = showPoints && m_PatrolView.Active;
        DrawPatrolPoints();
    }

    private void StartScouting()
    {
        PatrolPath.SavePatrolPathToFile();
        FieldManager.instance.StartTracingPatrol();
        // Reads the state back instead of assuming success: if no patrol came about, the type
        // falls to None and no message appears.
        UpdateViewPatrol();
        if (m_PatrolType == PatrolType.Scout)
            Tell(TextEnum.UI_Patrol_Msg_04);
    }

    private void StopScouting()
    {
        FieldManager.instance.ClearTracing(false);
        // This runs as the answer to a message box, by which time the window may be gone; the
        // patrol is ended either way.
        if (this.Exists())
            SetPatrolType(PatrolType.None, showPoints: false);
    }

    private void AddPatrolPoint(Vector3 position)
    {
        var slot = 0;
        // A refused position leaves points and trace as they were.
        if (!FieldManager.instance.SetPatrolPosition(position, ref slot))
            return;

        DrawPatrolPoints();
        ClearTraceInfo();
    }

    private void DrawPatrolPoints()
    {
        for (var slot = 0; slot < m_PatrolMarkers.Length; slot++)
        {
            var (point, marker, button) = (PatrolPath.GetPatrolPathByIndex(slot), m_PatrolMarkers[slot], m_PatrolPointButtons[slot]);
            // Slot 0 with a point gives "Icon_RouteMap_PatrolArea01", without one
            // "Icon_RouteMap_PatrolArea01_Disable".
            button.Sprite = GameResourceManager.instance.GetSpriteFromPool(
                $"Icon_RouteMap_PatrolArea0{slot + 1}{(point is null ? "_Disable" : "")}");
            button.Color = marker.Color = point is null ? Color.White : PatrolPath.CurrentPatrolImageColor;
            marker.ShowIf(point is not null);
            marker.Box.Place = ToMap(point ?? default);
        }
    }
}
