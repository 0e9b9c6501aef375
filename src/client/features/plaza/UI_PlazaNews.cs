/*
 * Asks the server for the news once, on creation, and redraws the list from PlazaManager while it
 * is shown: on a new list, an added entry or a received reward.
 */
using Engine;

/// <summary>The list of news.</summary>
public sealed class UI_PlazaNews : BComponent
{
    public UI_ScrollViewTemplate m_scrollView;
    public SceneObject m_EmptyHint;

    public void OnClick_HelpBtn() => UI_BMessageBox_Help.Show(TextEnum.PLAZA_MSG_31.Text(), TextEnum.PLAZA_MSG_32.Text(), Align.Center, useSign: false);

    protected override void WhenCreated() => PacketFlow_Plaza.Send_CS_PlazaNewsListRequest();

    protected override void WhenEnabled()
    {
        var plaza = PlazaManager.instance;
        WhileShown.Add(plaza.OnSetNewPlazaNewsListEvent, UpdatePlazaNewsList);
        WhileShown.Add(plaza.OnAddNewPlazaNewsEvent, _ => UpdatePlazaNewsList());
        WhileShown.Add(plaza.OnAddRecvPlazaNewsRewardID, _ => UpdatePlazaNewsList());
        // Catches up with changes that came while the list was hidden and its handlers were not
        // registered.
        UpdatePlazaNewsList();
        m_scrollView.ScrollToTop();
    }

    private void UpdatePlazaNewsList()
    {
        var news = PlazaManager.instance.GetPlazaNewsList();
        m_scrollView.SetData(news);
        m_EmptyHint.Active = news.Count == 0;
    }
}
