/*
 * Draws a field's portals as a chain of marks on a map and lets the user pick one. UpdateView of
 * the container makes enough copies of the template, then fills them in two passes: Init places
 * and names each mark, UpdateView draws its line to the next. The selection lives in
 * UserDataStorage.WorldInfo, which the marks listen to, so a click changes that value and notifies
 * instead of touching other marks.
 */
using System.Numerics;
using Engine;

/// <summary>The portals of a field as marks on a map, joined by lines in their order.</summary>
public sealed class UI_PortalContainer : BComponent
{
    public Box m_rectValidPortalPos;
    public UI_Portal m_uiPortalProto;

    /// <summary>
    /// Grows to the longest list shown so far; marks beyond the current list are hidden and used
    /// again later.
    /// </summary>
    private readonly List<UI_Portal> m_uiPortalList = [];

    /// <param name="rectMinMax">The part of the world that is shown, in x and z.</param>
    public static Vector2 CalcUIAnchorPosition(Rect rectMinMax, Vector2 rectSize, Vector3 position) => rectSize * new Vector2(
        UtilCode.GetRatioBetween(rectMinMax.Min.X, rectMinMax.Max.X, position.X), UtilCode.GetRatioBetween(rectMinMax.Min.Y, rectMinMax.Max.Y, position.Z));

    public void UpdateView(int sceneID, Rect rectMinMax, List<UI_Portal.Data>? dataList)
    {
        m_uiPortalProto.Owner.Active = false;
        // Null leaves the existing marks as they are, while an empty list hides them.
        if (dataList is null)
            return;

        while (m_uiPortalList.Count < dataList.Count)
            m_uiPortalList.Add(m_uiPortalProto.Owner.Copy(m_uiPortalProto.Owner.Parent).Get<UI_Portal>()!);
        for (var i = 0; i < m_uiPortalList.Count; i++)
            m_uiPortalList[i].Owner.Active = i < dataList.Count;

        foreach (var (entry, data) in m_uiPortalList.Zip(dataList))
        {
            var index = UtilCode.GetFieldObjectIndex(sceneID, data.mapObjData.ID);
            entry.Init(index, CalcUIAnchorPosition(rectMinMax, m_rectValidPortalPos.Rect.Size, data.areaData.Position), data);
            // SelectPortal is called for each cleared entry in list order, so the last cleared one
            // is the last to be selected.
            if (data.isCleared)
                UserDataStorage.WorldInfo.Value.SelectPortal(index);
        }
        // A second pass is needed because a line is measured to the next mark's Place, which Init
        // must have set first.
        for (var i = 0; i < dataList.Count; i++)
        {
            var isLast = i == dataList.Count - 1;
            m_uiPortalList[i].UpdateView(isLast ? null : m_uiPortalList[i + 1].m_thisRect, !isLast && dataList[i].isCleared);
        }
        // Sent once, after the loops, so that listeners see the final selection.
        UserDataStorage.WorldInfo.NotifyValueChange(ParameterType.None);
    }
}

/// <summary>One mark of a <see cref="UI_PortalContainer"/>.</summary>
public sealed class UI_Portal : BComponent
{
    public sealed record Data(MapObjectData mapObjData, AreaData areaData, bool isCleared);

    public Box m_thisRect;
    public Image m_imgLine;
    public Image m_imgSignSelected;
    public Image m_imgCloseTag;
    public Label m_txtTitle;

    private int m_refFieldObjectID;

    public void Init(int fieldObjectID, Vector2 anchoredPosition, Data uiData) =>
        (m_refFieldObjectID, m_thisRect.Place, m_txtTitle.Text) = (fieldObjectID, anchoredPosition, uiData.areaData.AreaName);

    public void UpdateView(Box? nextRectPortal, bool clear)
    {
        m_imgCloseTag.Owner.Active = !clear;
        OnUpdateSelected(UserDataStorage.WorldInfo.Value, ParameterType.None);
        m_imgLine.Owner.Active = nextRectPortal.Exists();
        if (!nextRectPortal.Exists())
            return;

        // The line is turned and stretched along the way to the next mark: a way of (3, 4) gives a
        // width of 5 and an angle of about 53 degrees.
        var (way, line) = (nextRectPortal.Place - m_thisRect.Place, m_imgLine.Owner.Get<Box>()!);
        line.Owner.LocalAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        line.Width = way.Length();
    }

    public void OnUpdateSelected(WorldInformation worldInfo, ParameterType param) => m_imgSignSelected.Owner.Active = worldInfo.IsSelectedPortal(m_refFieldObjectID);

    public void OnClick_SelectPortal()
    {
        // The close tag doubles as the lock: a mark that shows it can't be selected.
        if (m_imgCloseTag.Owner.Active)
            return;

        UserDataStorage.WorldInfo.Value.SelectPortal(m_refFieldObjectID);
        UserDataStorage.WorldInfo.NotifyValueChange(ParameterType.None);
    }

    protected override void WhenStarted() => WhileAlive.Listen(UserDataStorage.WorldInfo, OnUpdateSelected);
}
