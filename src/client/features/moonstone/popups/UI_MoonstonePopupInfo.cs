/*
 * Previews a moonstone at any completion without touching the real item. UpdateView copies the
 * moonstone, raises the copy to full completion and fills the view; it has to run before the
 * completion methods, which work on that copy. MoveCompletionBySection and StepCompletion change
 * only the copy's exp and then call UpdateViewStats, which hands a fresh sequence from Rows to the
 * scroll view. The slot class below draws each entry as either a headline or a stat range.
 */
using Engine;

/// <summary>What moonstones of a kind may be like: the stats that each of their options may give, at any completion.</summary>
[PlainTemplate(false)]
public sealed class UI_MoonstonePopupInfo : UIPopup
{
    /// <summary>A copy, so that the moonstone itself keeps its completion.</summary>
    private InvenItemClient m_SimulatingMoonstone = null!;

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_NameText, m_MoonstoneSlotInfoText, m_DescriptionText, m_CompletionText;
    public SceneObject m_BackgroundCloseButton, m_CompletionDecreaseButton, m_CompletionIncreaseButton;
    public UI_ScrollViewTemplate m_StatsScrollView;

    /// <summary>Whoever has opened it decides what becomes of it.</summary>
    public XAction<UI_MoonstonePopupInfo> OnClose { get; } = new();

    /// <summary>For a reward; it closes itself.</summary>
    public static UI_MoonstonePopupInfo ShowAsPopup(RewardItem moonstoneRewardItem, SceneObject? parent)
    {
        var popup = UIManager.instance.New<UI_MoonstonePopupInfo>(parent: parent);
        popup.OnClose.Add(static popup => popup.Close());
        // A reward without an invenItemClient still gets its popup, but UpdateView has not run, so
        // there is no copy to simulate with yet.
        if (moonstoneRewardItem.invenItemClient is { } moonstone)
            popup.UpdateView(moonstone);
        return popup;
    }

    public override bool OnDownBackButton()
    {
        // Goes the same way as the close button, so the subscribers of OnClose decide what happens
        // in both cases.
        OnClickCloseButton();
        return true;
    }

    /// <summary>Screens that hold the popup have a background of their own.</summary>
    public void SetBackgroundCloseButtonActive(bool active) => m_BackgroundCloseButton.Active = active;

    public void OnClickCloseButton() => OnClose.DoEach(this);

    /// <summary>Begins with full completion.</summary>
    public void UpdateView(InvenItemClient moonstone)
    {
        m_SimulatingMoonstone = InvenItemClient.Create(moonstone);
        if (MoonstoneManager.FindMoonstoneCompletionDataBy(moonstone.itemData) is not { } limits)
            return;

        // Must come before the slot holder and the stats are drawn, as both read exp from the
        // copy.
        m_SimulatingMoonstone.exp = limits.MaxCompletion;
        // Stepping by sections is offered only if whole sections end exactly at the maximum: 1000
        // with sections of 250 leaves 0 and shows the buttons, sections of 300 leave 100 and hide
        // them. The test for zero comes first because the remainder would otherwise divide by
        // zero.
        m_CompletionDecreaseButton.Active = m_CompletionIncreaseButton.Active = limits.Section != 0 && limits.MaxCompletion % limits.Section == 0;
        m_ItemSlotHolder.UpdateView(m_SimulatingMoonstone);
        ItemLooks.SetText(m_NameText, moonstone.item_name, moonstone.grade_color);
        m_DescriptionText.Text = moonstone.itemData.ItemDesc;
        m_MoonstoneSlotInfoText.Text = MoonstoneManager.GetRegionText(moonstone);
        UpdateViewStats();
    }

    /// <param name="direction">1 for a section more, −1 for one less.</param>
    public void MoveCompletionBySection(int direction)
    {
        if (MoonstoneManager.FindMoonstoneCompletionDataBy(m_SimulatingMoonstone.itemData) is not { } limits)
            return;

        // With a maximum of 1000 and sections of 250, −1 takes 1000 to 750; a further step down
        // from 0 gives −250 and is clamped back to 0.
        m_SimulatingMoonstone.exp = Math.Clamp(m_SimulatingMoonstone.exp + direction * limits.Section, 0, limits.MaxCompletion);
        UpdateViewStats();
    }

    /// <summary>By so many per cent.</summary>
    public void StepCompletion(int step)
    {
        var shown = (int)MoonstoneManager.GetCompletionInPercentage(m_SimulatingMoonstone, 0);
        // Works from the whole percentage on display. At 100 a step of 1 gives 101, is clamped to
        // 100 and equals what is shown, so exp stays as it is and nothing is redrawn.
        if (Math.Clamp(shown + step, 0, 100) is var target && target == shown)
            return;

        m_SimulatingMoonstone.exp = MoonstoneManager.GetCompletionOfTargetPercentage(m_SimulatingMoonstone, target);
        UpdateViewStats();
    }

    private void UpdateViewStats()
    {
        // The cast drops the fraction, so 99.9 reads as 99.
        m_CompletionText.Text = TextEnum.UI_MOONSTONE_DETAIL_GROW_LEVEL.Text((int)MoonstoneManager.GetCompletionInPercentage(m_SimulatingMoonstone, 0));
        m_StatsScrollView.SetData(Rows());
    }

    /// <summary>A headline for each option, and below it the stats that it may be.</summary>
    private IEnumerable<UI_MoonstonePopupInfoStatsScrollViewSlot.Data> Rows()
    {
        var item = m_SimulatingMoonstone.itemData;
        // The first index that is not positive ends the list: 12, 7, 0, 5, 0 gives two options,
        // and the 5 is not reached.
        int[] types = [item.ref_option_random_index_1, item.ref_option_random_index_2, item.ref_option_random_index_3, item.ref_option_random_index_4, item.ref_option_random_index_5];
        foreach (var (position, type) in types.TakeWhile(static type => type > 0).Index())
        {
            // Options with no weight, or whose status is not in the table, are left out. The rest
            // are grouped by status, so options giving 10, 25 and 18 of one status become a single
            // row from 10 to 25.
            var stats = from option in MoonstoneOptionDataTable.instance.GetEnumerableOfOptionRandomIndex(type)
                        where option.PickWeight != 0 && StatusDataTable.instance.GetItemFromPool(option.RefStatusIndex) is not null
                        group StatOf(option, position) by option.RefStatusIndex;
            foreach (var (i, stat) in stats.Index())
            {
                // The headline comes with the first stat, so an option with no stats left gets no
                // headline either. Positions count from 0, the headlines from 1.
                if (i == 0)
                    yield return new(TextEnum.UI_MOONSTONE_DETAIL_RANDOM_OPTION.Text(position + 1), null, null);
                yield return new("", stat.MinBy(static stat => stat.Value_Total), stat.MaxBy(static stat => stat.Value_Total));
            }
        }
    }

    /// <summary>
    /// Base and completion part are both computed from the copy, which is why the rows have to be
    /// built again after a change of exp.
    /// </summary>
    private StatusObjectData StatOf(MoonstoneOptionDataBlock.Handle option, int position) => StatusObjectData.Create(
        option.RefStatusIndex,
        MoonstoneManager.GetMoonstoneBaseStatRoughValue(m_SimulatingMoonstone, option, position) + MoonstoneManager.GetMoonstoneCompletionStatRoughValue(m_SimulatingMoonstone, option, position));
}

public sealed class UI_MoonstonePopupInfoStatsScrollViewSlot : ScrollViewSlot
{
    public SceneObject m_HeaderObject, m_StatusObject;
    public Label m_HeaderText, m_StatusNameText, m_StatusValueText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data leaves the slot showing what it showed before.
        if (data is not Data row)
            return;

        (m_HeaderObject.Active, m_StatusObject.Active) = (row.IsHeader, !row.IsHeader);
        m_HeaderText.Text = row.HeaderName;
        // Headline rows end here, as they carry no stats.
        if (row is not { MinStatusObjectData: { } least, MaxStatusObjectData: { } most })
            return;
        m_StatusNameText.Text = least.Name;
        // When a group has one option, or all its totals are equal, the lowest and highest pick
        // are the same element, and one value is shown in place of a range.
        m_StatusValueText.Text = least == most ? least.GetDisplayString() : $"{least.GetDisplayString()} ~ {most.GetDisplayString()}";
    }

    /// <summary>A headline, or a stat with its lowest and highest value.</summary>
    public sealed record Data(string HeaderName, StatusObjectData? MinStatusObjectData, StatusObjectData? MaxStatusObjectData)
    {
        /// <summary>
        /// Rows fills in either both stats or neither, so testing the lowest is enough.
        /// </summary>
        public bool IsHeader => MinStatusObjectData is null;
    }
}
