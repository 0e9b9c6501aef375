using Engine;

/// <summary>Calls a player who is elsewhere to a conflict that is near or has begun, once. One press takes him there; else it goes by itself.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Call : UIPopup, IBannerAbovePages
{
    private const float SecondsShown = 15;

    /// <summary>The last call. Who was there when it began counts as called: he may leave in peace.</summary>
    private static (long Character, ConflictData? Conflict) s_called;

    private ConflictData? m_ConflictData;
    private RemainTime m_untilStart;
    private int m_shownSeconds = -1;

    public Image m_ConflictTypeIcon;
    public Label m_ConflictTypeText;
    public Label m_RemainTimeText;

    /// <param name="secondsToStart">Below zero for one that has begun.</param>
    public static void Show(ConflictData row, int secondsToStart)
    {
        (long, ConflictData?) call = (CharacterManager.instance.SelectedCharacterNumber.Value, row);
        if (s_called == call)
            return;
        if (SceneManager.instance.CurrentScene?.SceneID == row.MapIndex)
        {
            if (secondsToStart <= 0)
                s_called = call;
            return;
        }

        RemainTime untilStart = secondsToStart, untilEnd = secondsToStart + row.MaxMinutes * 60;
        ContestNews.NoteTold();
        GameApp.instance.OpeningQueue.AddBanner<UI_Conflict_Call>(() =>
        {
            // Its turn may have come late, or elsewhere.
            if (s_called == call || untilEnd <= 0 || SceneManager.instance is var scenes && (!scenes.IsFieldScene() || scenes.CurrentScene?.SceneID == row.MapIndex))
                return;

            s_called = call;
            UIManager.instance.New<UI_Conflict_Call>().UpdateView(row, untilStart);
        });
    }

    public void OnClickEnter()
    {
        Close();
        if (m_ConflictData is { } row)
            SceneManager.CancelMatchingFirst(() => SceneManager.instance.GoToNextScene(row.MapIndex, partyMatch: false));
    }

    public override bool OnDownBackButton() => false;

    protected override void WhenStarted() => After(SecondsShown, Close);

    protected override void EachFrame()
    {
        var seconds = (int)m_untilStart;
        if (seconds == m_shownSeconds || m_ConflictData is not { } row)
            return;

        m_shownSeconds = seconds;
        m_RemainTimeText.Text = seconds > 0
            ? TextEnum.UI_Conflict_Gauge_7000200.Text(seconds / 60, seconds % 60)
            : TextEnum.Contest_OpenUntil.Text($"{row.BeginTime + TimeSpan.FromMinutes(row.MaxMinutes):hh\\:mm}");
    }

    private void UpdateView(ConflictData row, RemainTime untilStart)
    {
        (m_ConflictData, m_untilStart) = (row, untilStart);
        m_ConflictTypeIcon.Sprite = UI_ConflictHelper.GetConflictIcon(row.Type, ConflictIconType.Start);
        m_ConflictTypeText.Text = row.Title;
    }
}
