/*
 * Fills one notice from one of three sources. Show fetches the popup and brings it forward, then
 * UpdateView, WingCollectionUpdateView or PetCollectionUpdateView looks up its table and writes
 * the shared title, picture and stat labels. Each compares the new step with the one below it, by
 * stats or by grade. EachFrame and the back button close the popup, and OnClose then has
 * UI_StatusGrowth show the change in totals.
 */
using System.Globalization;
using Engine;

/// <summary>Announces up to three stats that have risen with a level: of reputation, of a wing's collection or of a set of pets. The next click closes it.</summary>
public sealed class UI_Reputation_Increase : UIPopupTween, INotice, IClosesByTap, IHoldsStatusGrowth
{
    /// <summary>
    /// Set by a press seen while the popup runs, and needed before a release may close it.
    /// </summary>
    private bool m_wasPressed;

    public Label m_TitleText, m_BeforeLevelText, m_AfterLevelText;
    public Image m_ReputationImage, m_WingCollectionImage;
    public UI_ItemSlotHolder m_WingItemSlot;
    public Label m_attackName, m_attackValue, m_attackDeltaValue;
    public Label m_defenceName, m_defenceValue, m_defenceDeltaValue;
    public Label m_hpName, m_hpValue, m_hpDeltaValue;

    public override bool Instant => true;

    public static UI_Reputation_Increase Show()
    {
        var popup = UIManager.instance.GetOrNew<UI_Reputation_Increase>();
        popup.Open();
        // GetOrNew may return a popup that was open before, whose old press would let the next
        // release close it at once.
        popup.m_wasPressed = false;
        popup.Owner.MoveLast();
        return popup;
    }

    public static void Show(ReputationInformation reputation, Action onClosed)
    {
        var popup = Show();
        popup.UpdateView(reputation.Reputation);
        popup.OnCloseEvent.Add(() => onClosed());
    }

    public void UpdateView(long reputation)
    {
        if (ReputationDataTable.instance.GetDataByReputation(reputation) is not { } row)
            return;

        // When no row exists for the level below, the row is compared with itself and the gains
        // are 0. Otherwise attack 150 after 120 shows 150 with a gain of 30.
        var before = ReputationDataTable.instance.GetData(row.Level - 1) ?? row;
        m_TitleText.Text = TextEnum.UI_Reputation_Increase_3265.Text();
        ShowPicture(isWing: false);
        m_ReputationImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.IconName);
        SetStatusName(TextEnum.UI_ManualPartyMatching_2679.Text(), TextEnum.UI_ManualPartyMatching_2680.Text(), TextEnum.UI_Shop_Rune_3398.Text());
        SetStatusValue(m_attackValue, m_attackDeltaValue, row.StatusAttack, row.StatusAttack - before.StatusAttack);
        SetStatusValue(m_defenceValue, m_defenceDeltaValue, row.StatusDefence, row.StatusDefence - before.StatusDefence);
        SetStatusValue(m_hpValue, m_hpDeltaValue, row.StatusHP, row.StatusHP - before.StatusHP);
    }

    /// <summary>The step of a wing's collection that is in use now. It may give fewer than three stats.</summary>
    public void WingCollectionUpdateView(WingCollectioninfo wing)
    {
        var item = ItemDataTable.instance.GetItemFromPool(wing.wingitemIndex);
        // Both the item and its collection step are needed; if either is missing, nothing is
        // written.
        if (!item.IsNotNull || CharacterWingCollectionDataTable.instance.GetWingCollection(wing.currentWingCollectionIndex, wing.wingitemIndex) is not { } step)
            return;

        var stats = WingCollectionView.StatsOf(step.SkillIndex, step.SkillLevel);
        // If the level below gives no stats, the current ones are used for both sides and each
        // change is 0.
        var before = WingCollectionView.StatsOf(step.SkillIndex, step.SkillLevel - 1) is { Count: > 0 } lower ? lower : stats;
        m_TitleText.Text = TextEnum.UI_WING_BONUS_EFFECT_MSG_12.Text();
        (m_BeforeLevelText.Text, m_AfterLevelText.Text) = (TextEnum.UI_WING_BONUS_EFFECT_MSG_13.Text(step.SkillLevel - 1), TextEnum.UI_WING_BONUS_EFFECT_MSG_13.Text(step.SkillLevel));
        ShowPicture(isWing: true);
        m_WingItemSlot.UpdateView(InvenItemClient.Create(item, wing.wingItemLevel));
        (Label, Label, Label)[] lines = [(m_attackName, m_attackValue, m_attackDeltaValue), (m_defenceName, m_defenceValue, m_defenceDeltaValue), (m_hpName, m_hpValue, m_hpDeltaValue)];
        // There are three lines of labels, so a step may give three stats at most; a fourth would
        // run past the array.
        foreach (var (i, stat) in stats.Index())
        {
            var (name, value, delta) = lines[i];
            // Stats are matched by position and not by kind, so both levels must list them in the
            // same order. One that the lower level lacks counts from 0: a new stat of 40 shows a
            // change of 40.
            var change = stat.Value_Total - (before.ElementAtOrDefault(i)?.Value_Total ?? 0);
            (name.Text, value.Text) = (stat.Name, stat.GetDisplayString());
            // An unchanged stat gets an empty text, which also removes what an earlier notice left
            // there.
            delta.Text = change == 0 ? "" : StatusObjectData.GetDisplayString_RichText_WithRoundBrackets(stat.GetDisplayString(change, 0), change > 0);
        }
    }

    /// <summary>The stage that is chosen for a set of pets adds one stat.</summary>
    public void PetCollectionUpdateView(int petSetIndex, PetSetType petSetType)
    {
        if (PetSetDataTable.instance.Get(petSetIndex) is not { } set)
            return;

        // The grade is the type's number plus 2, and the one before it is one less: number 1 goes
        // from grade 2 to grade 3.
        var grade = (int)petSetType + 2;
        m_TitleText.Text = TextEnum.UI_PET_Collection_5.Text(GradeText(grade));
        (m_BeforeLevelText.Text, m_AfterLevelText.Text) = (GradeText(grade - 1), GradeText(grade));
        GameResourceManager.instance.GetSpriteFromPoolAsync(set.IconName, m_ReputationImage);
        // Each stage has its own pair of stat and value in the set. A type without a case gives
        // the pair (0, 0).
        var (index, value) = petSetType switch
        {
            PetSetType.PET_SET_2 => (set.RefStatusIndex1, set.StatusValue1),
            PetSetType.PET_SET_3 => (set.RefStatusIndex2, set.StatusValue2),
            PetSetType.PET_SET_4 => (set.RefStatusIndex3, set.StatusValue3),
            _ => default,
        };
        // Index 0 means no stat, be it from a type without a case or a stage that has none in the
        // table.
        if (index == 0)
            return;

        var stat = StatusObjectData.Create(index, value);
        // The single stat uses the attack line, and the empty names clear the other two. Its value
        // goes to the delta label because it is itself the gain.
        SetStatusName(stat.Name, "", "");
        m_attackDeltaValue.Text = stat.GetDisplayString();

        static string GradeText(int grade) =>
            $"<color={UtilCode.ConvertColorToHex(ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE))}>{ItemDataTable.GetPetGradeText(grade)}</color>";
    }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }

    // Only a press that began while it was open counts, not the one that led to the screen behind it.
    protected override void EachFrame()
    {
        // The press is remembered across frames, as the release mostly comes in a later one.
        // Reading it before the release test lets a press and release within one frame count too.
        m_wasPressed |= Input.Pressed(MouseButtons.Left);
        if (m_wasPressed && Input.Released(MouseButtons.Left))
            uiFrame.LeaveByTap();
    }

    protected override void OnClose()
    {
        base.OnClose();
        // Placed in OnClose so that it is not tied to one way of closing.
        UI_StatusGrowth.ShowTotalAttackDefenseChange(true);
    }

    /// <summary>
    /// One flag drives both pictures, so exactly one of them is visible.
    /// </summary>
    private void ShowPicture(bool isWing) => (m_ReputationImage.Owner.Active, m_WingCollectionImage.Owner.Active) = (!isWing, isWing);

    /// <summary>
    /// The labels are named for attack, defence and health but take any stat, as wings and pets use
    /// them too.
    /// </summary>
    private void SetStatusName(string stat1, string stat2, string stat3) => (m_attackName.Text, m_defenceName.Text, m_hpName.Text) = (stat1, stat2, stat3);

    private static void SetStatusValue(Label text, Label deltaText, int value, int delta)
    {
        // Groups the digits by the player's culture, so 12500 reads "12,500" in English.
        text.Text = value.ToString("#,##0", CultureInfo.CurrentCulture);
        deltaText.Text = StatusObjectData.GetDisplayString_RichTotalDeltal_WithRoundBrackets(delta, "");
    }
}
