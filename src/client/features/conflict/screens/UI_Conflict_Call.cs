using Engine;

/// <summary>Calls a player who is elsewhere to the next conflict. One press takes him there; else it goes by itself.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Call : UIPopup, IBanner
{
    private const float SecondsShown = 15;

    private ConflictData? m_ConflictData;
    private RemainTime m_untilStart;
    private int m_shownSeconds;

    public Image m_ConflictTypeIcon;
    public Label m_ConflictTypeText;
    public Label m_RemainTimeText;

    public static void Show(ConflictData row, int secondsToStart)
    {
        RemainTime untilStart = secondsToStart;
        GameApp.instance.OpeningQueue.AddBanner<UI_Conflict_Call>(() =>
        {
            // Its turn may have come late, or elsewhere.
            if (untilStart > 0 && SceneManager.instance is var scenes && scenes.IsFieldScene() && scenes.CurrentScene?.SceneID != row.MapIndex)
                UIManager.instance.New<UI_Conflict_Call>().UpdateView(row, untilStart);
        });
    }

    public void OnClickEnter()
    {
        Close();
        if (m_ConflictData is { } row)
            SceneManager.instance.GoToNextScene(row.MapIndex, partyMatch: false);
    }

    public override bool OnDownBackButton() => false;

    protected override void WhenStarted() => After(SecondsShown, Close);

    protected override void EachFrame()
    {
        var seconds = (int)m_untilStart;
        if (seconds == m_shownSeconds || Closed)
            return;

        m_shownSeconds = seconds;
        m_RemainTimeText.Text = TextEnum.UI_Conflict_Gauge_7000200.Text(seconds / 60, seconds % 60);
        if (seconds <= 0)
            Close();
    }

    private void UpdateView(ConflictData row, RemainTime untilStart)
    {
        (m_ConflictData, m_untilStart) = (row, untilStart);
        m_ConflictTypeIcon.Sprite = UI_ConflictHelper.GetConflictIcon(row.Type, ConflictIconType.Start);
        m_ConflictTypeText.Text = $"{SceneDataTable.instance.Get(row.MapIndex)?.SceneName} {row.Title}";
    }
}
