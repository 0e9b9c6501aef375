/*
 * Shows a card for each wing with its next or current step, and lets the player put a reached step
 * into use. WingCollectionView.Of joins the step table with the character's record, and cards and
 * popup draw from that view. A click on a ready card sends the request; the server's answer comes
 * back through PacketFlow_WingCollectionEffet, which rebuilds the list, recalculates the stats and
 * tells the rest of the game. The effect popup lists all steps of a single wing and marks the one
 * in use.
 */
using Engine;

public sealed class UIPage_WingCollection : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_WING_BONUS_EFFECT_MSG_01;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_WingCollection>();
    }
}

/// <summary>Every wing with the lasting stats that it gives for its level.</summary>
public sealed class UI_WingCollection : PageScreen
{
    /// <summary>
    /// The item index of the wing last sent. The answer arrives without arguments, so this is how
    /// its handler knows which record to show.
    /// </summary>
    private int m_SelectedWing;

    public UI_ScrollViewTemplate m_WingCollectionScrollView;

    private static CharacterWingCollectionDataTable Steps => CharacterWingCollectionDataTable.instance;

    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    protected override void WhenStarted()
    {
        WhileAlive.Add(PacketFlow_Item.OnWingCollectionEffect, PacketFlow_WingCollectionEffet);
        m_WingCollectionScrollView.SetOnClickSlot((_, wing) => OnClick_UseEffect((WingCollectionView)wing!));
        // The sub-click hands over only a row position. It fits ViewAt because SetData fills the
        // rows from the same GetInitWingCollection order.
        m_WingCollectionScrollView.SetOnClickSlotSub(position => UIManager.instance.Open<UI_WingCollectionEffectPopup>().UpdateView(ViewAt(position)));
        SetData();
    }

    /// <summary>
    /// Builds the view anew, so the popup gets the record as it is at the click. The position must
    /// lie within the list.
    /// </summary>
    private static WingCollectionView ViewAt(int position) => WingCollectionView.Of(Steps.GetInitWingCollection()[position]);

    /// <summary>
    /// With no selected character the list is emptied rather than filled with default records.
    /// </summary>
    private void SetData() =>
        m_WingCollectionScrollView.SetData(Selected is null ? [] : Steps.GetInitWingCollection().Select(WingCollectionView.Of));

    private void OnClick_UseEffect(WingCollectionView wing)
    {
        // Ready means that the wing's level reaches the step's and that the step in use is not the
        // wing's last. At level 5 with a step that needs 7, the click does nothing.
        if (!wing.IsReady)
            return;

        // Set before sending, because the handler of the answer reads it.
        m_SelectedWing = wing.Step.ConditionIndex;
        // The with expression makes a changed copy, so the view keeps the old step until the
        // answer rebuilds the list.
        PacketFlow_Item.CS_CharacterWingCollectionSet(wing.Record with { currentWingCollectionIndex = wing.Step.Index });
    }

    /// <summary>
    /// The list is rebuilt even without a character, which clears it. The stats are recalculated
    /// before the popup and the notification, so that listeners find the new values.
    /// </summary>
    private void PacketFlow_WingCollectionEffet()
    {
        SetData();
        if (Selected is not { } character)
            return;

        character.CalcStatusCurrent();
        UI_Reputation_Increase.Show().WingCollectionUpdateView(character.WingCollectionInfo.GetWingCollectionInfo(m_SelectedWing));
        CharacterManager.instance.Notify_OnWingCollectionChanged();
    }
}

/// <summary>A wing in its book.</summary>
/// <param name="Step">The next one, or the last when it is in use.</param>
/// <param name="Applied">The one in use.</param>
public sealed record WingCollectionView(CharacterWingCollectionData Step, CharacterWingCollectionData? Applied, WingCollectioninfo Record)
{
    /// <summary>The next step waits to be used.</summary>
    public bool IsReady => Record.wingItemLevel >= Step.ConditionLevel
        && !CharacterWingCollectionDataTable.instance.IsLastEffect(Record.currentWingCollectionIndex, Step.ConditionIndex);

    /// <summary>
    /// The item whose collection this is; the steps of one wing share its ConditionIndex.
    /// </summary>
    public ItemDataBlock.Handle Item => ItemDataTable.instance.GetItemFromPool(Step.ConditionIndex);

    /// <summary>
    /// Takes the wing's first step and finds where the character stands. With steps 11, 12 and 13:
    /// no step in use gives 11, 11 in use gives 12, and 13 in use gives 13 again, as there is no 14
    /// for this wing. The lookup also matches the wing, so a 14 that belongs to another wing is not
    /// taken. This needs consecutive numbers within a wing.
    /// </summary>
    public static WingCollectionView Of(CharacterWingCollectionData first)
    {
        var (steps, wing) = (CharacterWingCollectionDataTable.instance, first.ConditionIndex);
        var record = CharacterManager.instance.GetSelectedCharacterObjectData()?.WingCollectionInfo.GetWingCollectionInfo(wing) ?? default;
        var applied = steps.GetWingCollection(record.currentWingCollectionIndex, wing);
        return new(applied is null ? first : steps.GetWingCollection(applied.Index + 1, wing) ?? applied, applied, record);
    }

    /// <summary>
    /// Empty when the skill has no data for that level. Entries with a stat index of 0 or less are
    /// dropped, so the result can be shorter than the table's list.
    /// </summary>
    public static List<StatusObjectData> StatsOf(int skill, int skillLevel)
    {
        var stats = SkillDataTable.instance.GetSkillPassiveLevelData(skill, skillLevel)?.GetStatusDataList() ?? [];
        return [.. stats.Where(static stat => stat.Index > 0).Select(static stat => StatusObjectData.Create(stat.Index, stat.Value))];
    }
}

/// <summary>The card of a wing: locked, ready or in use.</summary>
public sealed class UI_WingCollectionItem : ScrollViewSlot
{
    public Image m_WingImage;
    public Label m_WingNameText, m_AchievementEffectText, m_HaveEffectText;
    public UI_Gauge m_WingColltionProcessGauge;

    /// <summary>One of these three is seen.</summary>
    public Button m_HaveEffectUseButton;
    public SceneObject m_HaveEffectUsingImage, m_NeedLock;
    public Label m_HaveEffectUseText, m_HaveEffectUsingText, m_NeedLockText;
    public Button m_HaveEffectInfoButton;
    public UI_WingCollectionEffectStatItem[] m_Stats = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type, a missing item or one that is not a wing leaves the card as it
        // was.
        if (data is not WingCollectionView { Item: { IsNotNull: true, SubType: E_ITEM_SUB_TYPE.EQUIP_WING } item, Step: var step, Applied: var applied } wing)
            return;

        GameResourceManager.instance.GetSpriteFromPoolAsync(item.IconName + "_256", m_WingImage);
        m_WingNameText.Text = item.ItemName;
        // The bar stops at full while the text below gives the true level: a wing of level 7 on a
        // step for 5 fills 5 of 5 and reads 7 and 5.
        m_WingColltionProcessGauge.Initialize(Math.Min(wing.Record.wingItemLevel, step.ConditionLevel), step.ConditionLevel);
        m_WingColltionProcessGauge.m_uiGaugeText.Write(TextEnum.UI_WING_BONUS_EFFECT_MSG_07.Text(wing.Record.wingItemLevel, step.ConditionLevel));
        m_AchievementEffectText.Text = TextEnum.UI_WING_BONUS_EFFECT_MSG_06.Text(step.ConditionLevel, step.SkillLevel);
        m_HaveEffectText.Text = applied is null ? TextEnum.UI_WING_BONUS_EFFECT_MSG_02.Text() : TextEnum.UI_WING_BONUS_EFFECT_MSG_03.Text(applied.SkillLevel);

        (m_HaveEffectUseButton.Owner.Active, m_NeedLock.Active, m_HaveEffectUsingImage.Active) = (wing.IsReady, !wing.IsReady && applied is null, !wing.IsReady && applied is not null);
        // Depends only on a step being in use, so it can appear together with the use button, for
        // instance when step 1 is in use and step 2 is reached.
        m_HaveEffectInfoButton.ShowIf(applied is not null);
        m_HaveEffectUseText.Text = TextEnum.UI_WING_BONUS_EFFECT_MSG_08.Text(step.SkillLevel);
        m_NeedLockText.Text = TextEnum.UI_WING_BONUS_EFFECT_MSG_04.Text(step.ConditionLevel);
        m_HaveEffectUsingText.Text = TextEnum.UI_WING_BONUS_EFFECT_MSG_05.Text(applied?.SkillLevel);
        // Prefers the step in use, which shows its real values. Before the first one, the coming
        // step lends its stat names and each value reads 0.
        UI_WingCollectionEffectStatItem.Show(m_Stats, applied ?? step, isGiven: applied is not null);
    }
}

/// <summary>A stat of a step.</summary>
public sealed class UI_WingCollectionEffectStatItem : BComponent
{
    public Label m_StatNameText, m_CurValueText;

    /// <param name="isGiven">Otherwise the character has 0 of each yet.</param>
    public static void Show(UI_WingCollectionEffectStatItem[] lines, CharacterWingCollectionData step, bool isGiven)
    {
        var stats = WingCollectionView.StatsOf(step.SkillIndex, step.SkillLevel);
        // Lines beyond the stats are hidden, which matters as cards are refilled. Stats beyond the
        // lines are not shown: 5 stats on 3 lines give the first 3.
        foreach (var (i, line) in lines.Index())
        {
            line.SetActiveObject(i < stats.Count);
            if (i < stats.Count)
                (line.m_StatNameText.Text, line.m_CurValueText.Text) = (stats[i].Name, isGiven ? stats[i].GetDisplayString() : "0");
        }
    }
}

/// <summary>All steps of one wing.</summary>
public sealed class UI_WingCollectionEffectPopup : UIPopup
{
    public Label m_TitleText, m_WingNameText, m_WingCollectionEffectText;
    public UI_ItemSlotHolder m_WingItemSlot;
    public UI_Gauge m_WingCollectionProcessGauge;
    public UI_ScrollViewTemplate m_WingCollectionEffectScrollView;

    /// <summary>
    /// Fills everything from one view, so the caller runs it right after opening the popup.
    /// </summary>
    public void UpdateView(WingCollectionView wing)
    {
        var (item, step) = (wing.Item, wing.Step);
        m_TitleText.Text = $"{item.ItemName} {TextEnum.UI_CRAFT_WING_OWN.Text()}";
        m_WingNameText.Text = item.ItemName;
        m_WingItemSlot.UpdateView(InvenItemClient.Create(item, wing.Record.wingItemLevel));
        m_WingCollectionEffectText.Text = TextEnum.UI_WING_BONUS_EFFECT_MSG_06.Text(step.ConditionLevel, step.SkillLevel);
        m_WingCollectionProcessGauge.Initialize(Math.Min(wing.Record.wingItemLevel, step.ConditionLevel), step.ConditionLevel);
        // Compares by reference, which works because Applied and the list hold the same objects of
        // the table. If Applied is null, no row is marked.
        m_WingCollectionEffectScrollView.SetData(CharacterWingCollectionDataTable.instance.GetWingCollectionListByItemIndex(step.ConditionIndex).Select(each => (each, each == wing.Applied)));
    }
}

public sealed class UI_WingCollectionEffectPopupItem : ScrollViewSlot
{
    public SceneObject m_NowEffectUseImage;
    public Label m_EffectLevelText, m_AchieveWingLevelText;
    public UI_WingCollectionEffectStatItem[] m_Stats = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        // Matches the pair of step and mark that the popup puts into its list; other data leaves
        // the row unchanged.
        if (data is not (CharacterWingCollectionData step, bool isApplied))
            return;

        m_NowEffectUseImage.Active = isApplied;
        m_EffectLevelText.Text = $"Lv{step.SkillLevel}";
        m_AchieveWingLevelText.Text = TextEnum.UI_CRAFT_WING_ACHIEVE.Text(step.ConditionLevel);
        // Shows the full values for each step, also for those not reached, so the player can
        // compare them.
        UI_WingCollectionEffectStatItem.Show(m_Stats, step, isGiven: true);
    }
}
