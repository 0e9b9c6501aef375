/*
 * Lists the unlocked entries of the daily guide and leads from a row to its content. The popup
 * picks and sorts the entries once when it starts, then gives the list to the scroll view. Each
 * row listens to the entry it shows and redraws itself when that entry announces a change. Such a
 * change does not sort the list again or add entries to it. A click is answered by position, so
 * the list must keep the order in which it was handed over.
 */
using Engine;

/// <summary>What can be played today, with a way into each.</summary>
public sealed class UI_DailyGuidePopup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    public List<DailyGuideContentInfo> DailyGuideContentInfos { get; private set; } = [];

    protected override void WhenStarted()
    {
        // A copy of the entries open at this moment; the manager's own list is not touched by the
        // sorting.
        DailyGuideContentInfos = [.. DailyGuideManager.instance.DailyGuideContentInfoIterator.Where(static entry => !entry.IsLimited)];
        // Has to come before the sorting, because the rank of an entry depends on whether resets
        // are left.
        DailyGuideContentInfos.ForEach(static entry => entry.CalculateResetCount());
        DailyGuideContentInfos.Sort();
        m_ScrollView.SetData(DailyGuideContentInfos);
        m_ScrollView.SetOnClickSlotSub(position =>
        {
            // The position is that of the sorted list, the same one that SetData received.
            DailyGuideContentInfos[position].GotoMenu();
            Close();
        });
    }
}

/// <summary>A row of the daily guide. It follows its entry while it is shown.</summary>
public sealed class UI_DailyGuidePopupItem : ScrollViewSlot
{
    [Record]
    public sealed class DescriptionLine
    {
        public SceneObject DescriptGroupObject;
        public Label LeftDescriptionText, RightDescriptionText;

        /// <summary>Hidden when it has neither text.</summary>
        public void Show((string? Left, string? Right) texts)
        {
            // Only two nulls hide the line. An empty text still counts as a text and keeps it
            // visible.
            DescriptGroupObject.Active = texts is not (null, null);
            (LeftDescriptionText.Text, RightDescriptionText.Text) = (texts.Left ?? "", texts.Right ?? "");
        }
    }

    private readonly Subscriptions m_whileShown = new();

    public Image m_Icon;
    public Label m_Title, m_CanProcessTimeText, m_ClosedButtonText;
    public DescriptionLine m_Mode1DescriptLine = new(), m_PlayCountDescriptLine = new();
    public SceneObject m_ShortcutButton, m_ClosedButton, m_ClosedOverlay;

    public override void UpdateView(object? data, bool isSelected) => SetDailyGuideContentInfo((DailyGuideContentInfo)data!);

    public void SetDailyGuideContentInfo(DailyGuideContentInfo entry)
    {
        // A slot can be given another entry. Without this, the entry shown before would go on
        // drawing over the new one.
        m_whileShown.Clear();
        m_whileShown.Add(entry.OnNeedToUpdate, Draw);
        Draw(entry);
    }

    protected override void WhenDisabled() => m_whileShown.Clear();

    /// <summary>For contents that are open at certain hours.</summary>
    private static (string?, string?) HoursOf(DailyGuideContentInfo entry) => entry switch
    {
        ArenaPvpGuide arena => (null, arena.MatchOpenTimeString),
        ConflictGuide { TodayNextConflictData: { } next } => (next.Title, next.BeginTimeString),
        ConflictGuide => (TextEnum.MESSAGE_UI_MenuArena_02.Text(), null),
        ColosseumGuide { ShowMatchType: ArenaPlayType.RANKED_MATCH } colosseum => (entry.PlayCountString, colosseum.RankedMatchOpenTimeString),
        _ => default,
    };

    private void Draw(DailyGuideContentInfo entry)
    {
        var row = DailyGuideDataTable.instance.Get(entry.ContentType);
        // Without a row in the table the name of the enum value stands in for the title, and the
        // icon stays empty.
        m_Title.Text = row?.Name ?? entry.ContentType.ToString();
        m_Icon.Sprite = row is null ? null : GameResourceManager.instance.GetSpriteFromPool(row.Icon);

        // Must run before m_CanProcessTimeText is set, which reads whether this line ended up
        // visible.
        m_Mode1DescriptLine.Show(HoursOf(entry));
        // Neither of these two uses the second line: the colosseum has its play count in the line
        // above during ranked matches, and the conflict shows its next battle there.
        m_PlayCountDescriptLine.Show(entry is ConflictGuide or ColosseumGuide ? default : (entry.PlayCountString, entry.ResetCountString));
        m_CanProcessTimeText.ShowIf(entry is ConflictGuide ? entry.CanPlay : m_Mode1DescriptLine.DescriptGroupObject.Active);

        m_ShortcutButton.Active = entry.ShowShortcutButton;
        // The opposite of the shortcut, so a row has either the way in or the closed button with
        // its overlay.
        m_ClosedButton.Active = m_ClosedOverlay.Active = !entry.ShowShortcutButton;
        m_ClosedButtonText.Text = entry.ClosedButtonString;
    }
}
