using Engine;

/// <summary>Calls a player who is elsewhere to a conflict that is near or has begun, for as long as he can join it. One press takes him there.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Call : UIBase, IBannerAbovePages
{
    /// <summary>The last call that he has closed. Who was there when it began has answered it, too: he may leave in peace.</summary>
    private static (long Character, ConflictData? Conflict) s_answered;

    private ConflictData? m_ConflictData;
    private RemainTime m_untilStart, m_untilEnd;
    private int m_shownSeconds = -1;

    public Image m_ConflictTypeIcon;
    public Label m_ConflictTypeText;
    public Label m_RemainTimeText;
    public OfferPlate m_Offer;

    public bool KeepsOthersWaiting => m_Offer.IsNew;

    /// <param name="secondsToStart">Below zero for one that has begun.</param>
    public static void Show(ConflictData row, int secondsToStart)
    {
        (long, ConflictData?) call = (CharacterManager.instance.SelectedCharacterNumber.Value, row);
        if (s_answered == call || PacketFlow.TryGetScreen<UI_Conflict_Call>(out var shown) && shown.m_ConflictData == row)
            return;
        if (SceneManager.instance.CurrentScene?.SceneID == row.MapIndex)
        {
            if (secondsToStart <= 0)
                s_answered = call;
            return;
        }

        RemainTime untilStart = secondsToStart, untilEnd = secondsToStart + row.MaxMinutes * 60;
        ContestNews.NoteTold();
        GameApp.instance.OpeningQueue.AddBanner<UI_Conflict_Call>(() =>
        {
            // Its turn may have come late, or elsewhere.
            if (s_answered != call && untilEnd > 0 && SceneManager.instance is var scenes && scenes.IsFieldScene() && scenes.CurrentScene?.SceneID != row.MapIndex)
                UIManager.instance.GetOrNew<UI_Conflict_Call>().UpdateView(row, untilStart, untilEnd);
        });
    }

    /// <summary>It is closed, or over before its time.</summary>
    public static void End(ConflictData row)
    {
        s_answered = (CharacterManager.instance.SelectedCharacterNumber.Value, row);
        if (PacketFlow.TryGetScreen<UI_Conflict_Call>(out var shown) && shown.m_ConflictData == row)
            shown.Close();
    }

    /// <summary>It goes with the map that he leaves. If something keeps him, he can press it again.</summary>
    public void OnClickEnter()
    {
        if (m_ConflictData is { } row)
            SceneManager.CancelMatchingFirst(() => SceneManager.instance.GoToNextScene(row.MapIndex, partyMatch: false));
    }

    public void OnClickClose() => End(m_ConflictData!);

    protected override void EachFrame()
    {
        if (m_ConflictData is not { } row)
            return;
        if (m_untilEnd <= 0)
            Close();
        var seconds = (int)m_untilStart;
        if (seconds == m_shownSeconds)
            return;

        m_shownSeconds = seconds;
        m_RemainTimeText.Text = seconds > 0
            ? TextEnum.UI_Conflict_Gauge_7000200.Text(seconds / 60, seconds % 60)
            : TextEnum.Contest_OpenUntil.Text($"{row.BeginTime + TimeSpan.FromMinutes(row.MaxMinutes):hh\\:mm}");
    }

    private void UpdateView(ConflictData row, RemainTime untilStart, RemainTime untilEnd)
    {
        (m_ConflictData, m_untilStart, m_untilEnd) = (row, untilStart, untilEnd);
        m_ConflictTypeIcon.Sprite = UI_ConflictHelper.GetConflictIcon(row.Type, ConflictIconType.Start);
        m_ConflictTypeText.Text = row.Title;
    }
}
