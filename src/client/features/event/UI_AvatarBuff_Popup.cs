/*
 * Shows the costume buff events one at a time, with a tab for each. The tab's position is the
 * order by which EventItemBuffDataTable is asked, and m_SelectIndex keeps the shown one for the
 * shop button. When no event is open at the start, the popup closes itself.
 */
using Engine;

/// <summary>The events in which a costume gives a buff: a tab for each, with the way to the costumes.</summary>
[PlainTemplate(false)]
public sealed class UI_AvatarBuff_Popup : UIPopup
{
    private int m_SelectIndex;

    public UI_Tab m_EventTab;
    public Image m_Banner;
    public Label m_EventTime, m_Title, m_Explain, m_Caution;
    public Button m_GoEventShop;

    private static EventItemBuffDataTable Table => EventItemBuffDataTable.instance;

    public override void OnAwake() => m_EventTab.OnTabClick.Add(OnSelectTabEvent);

    public void SetEventItemInfoTab()
    {
        foreach (var (order, tab) in m_EventTab.TabNodes.Index())
        {
            tab.ShowIf(Table.GetDataByOrder(order) is not null);
            if (Table.GetDataByOrder(order) is { } row)
                m_EventTab.SetTabText(order, row.TitleText);
        }
    }

    public void ShowEventItemBuffInfo(int order)
    {
        // Stored even if there is no row; the old texts then stay, and OnClick_AvatarBuy finds no
        // link to follow.
        m_SelectIndex = order;
        if (Table.GetDataByOrder(order) is not { } row)
            return;

        m_EventTime.Text = $"{row.StartDateTimeString} ~ {row.EndDateTimeString}";
        m_Banner.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.Banner);
        (m_Title.Text, m_Explain.Text, m_Caution.Text) = (row.TitleText, row.ExplanationText, row.CautionText);
    }

    public void OnSelectTabEvent(TabClickEventArgs args)
    {
        if (args.NewIndex != m_SelectIndex)
            ShowEventItemBuffInfo(args.NewIndex);
    }

    public void OnClick_AvatarBuy()
    {
        if (Table.GetDataByOrder(m_SelectIndex) is { } row)
            UserDataStorage.LinkToContentsInfo.Value.Call((ContentsLinks)row.ContentLink, null, -1, false);
        // Closes with or without a link.
        Close();
    }

    protected override void WhenStarted()
    {
        if (!Table.isEventOpen())
        {
            Close();
            return;
        }

        SetEventItemInfoTab();
        m_EventTab.SelectedIndex = 0;
        // Needed besides selecting the tab: m_SelectIndex starts at 0, so OnSelectTabEvent would
        // take tab 0 for already shown and leave the page unfilled.
        ShowEventItemBuffInfo(0);
    }
}
