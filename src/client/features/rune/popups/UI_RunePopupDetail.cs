/*
 * Draws one rune with its options, set, lock, expiry and effect on the character's totals, and
 * passes button presses on to its host through the OnClick actions. The host sets DataSource, and
 * if wanted the relic and the comparison, and then calls UpdateView, which draws everything from
 * those properties. The Hide methods switch off parts that UpdateView may have switched on, so
 * they are called after it. The lock is the exception among the buttons: the popup sends that
 * request itself and redraws when the inventory changes.
 */
using System.Collections;
using Engine;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

/// <summary>Everything about one rune. Its host carries out what the buttons ask for.</summary>
[PlainTemplate(false)]
public sealed partial class UI_RunePopupDetail : UIPopup
{
    public enum ComparisonTypes
    {
        None = 0,
        Target = 1,

        /// <summary>With an empty slot.</summary>
        Slot = 2,
    }

    private const int MostBonuses = 5, TopGrade = 6;

    /// <summary>
    /// Kept from the last UpdateView, so that a redraw after a lock change hides the same buttons.
    /// </summary>
    private bool m_isHideOptionButtons;
    /// <summary>
    /// The running countdown; ShowExpiry stops it before it starts another.
    /// </summary>
    private Routine? m_corExpire;

    public UI_ItemSlotHolder itemSlotHolder;
    public Label m_Name, txtLevel, txtEquipted, txtOptionBonus, txtSetInfo, txtSetValue01, txtTotalAttack, txtTotalDefence, m_textExpireTime;
    public UI_RunePopupStatusText statusMain;
    public UI_RunePopupStatusText[] statusSubs = [];
    public Toggle m_lock;
    public SceneObject btnOptionBonusHelp, m_Buttons, m_CompareButton, m_DecomposeButton, btnSell, btnPutOn, btnPutOff, btnReinforce, btnUpgrade, btnCompound, btnReinforceInit;
    public SceneObject m_UI_TimeLimit;

    /// <summary>For a host that presents what growing has made of the rune.</summary>
    public SceneObject slotEffect;

    /// <summary>
    /// Must be set before UpdateView, which draws nothing without it, and before any button is
    /// pressed, as the Click methods pass it on as not null.
    /// </summary>
    public InvenItemClient? DataSource { get; set; }

    /// <summary>The relic that is open beside it.</summary>
    public RuneRelic? DataSourceRelic { private get; set; }
    public ComparisonTypes CurrentComparisonType { get; set; }
    public InvenItemClient? ComparisonTarget { get; set; }

    public XAction<UI_RunePopupDetail> OnClosed { get; } = new();
    public XAction OnClickBonusHelp { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickCompare { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickSell { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickPutOn { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickPutOff { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickUpgrade { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickCompound { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickReinforce { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickReinforceInit { get; } = new();
    public XAction<UI_RunePopupDetail, InvenItemClient> OnClickDecompose { get; } = new();

    private static RuneDataTable Runes => RuneDataTable.instance;
    private static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>
    /// HideOptionButtons goes by this list, so a new option button has to be entered here as well
    /// as in ShowButtons.
    /// </summary>
    private SceneObject[] OptionButtons => [m_CompareButton, m_DecomposeButton, btnPutOn, btnPutOff, btnSell, btnUpgrade, btnCompound, btnReinforce, btnReinforceInit];

    public override void OnAwake() => WhileAlive.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => OnInventoryChanged());

    public override bool OnDownBackButton()
    {
        CloseUI();
        return true;
    }

    /// <summary>
    /// Hides first and tells the host last, because a handler may destroy the popup.
    /// </summary>
    public void CloseUI()
    {
        SetActiveObject(false);
        OnClosed.DoEach(this);
    }

    public void UpdateView(bool ShowFunctionButtons, bool isHideOptionButtons)
    {
        if (DataSource is not { } rune || Character is not { } character)
            return;

        m_isHideOptionButtons = isHideOptionButtons;
        character.Equipments.Runes.GetEquippedInfo(rune, out var page, out var slot);
        itemSlotHolder.UpdateView(rune);
        ItemLooks.SetText(m_Name, rune.item_name, rune.grade_color);
        // Levels start at 1 while the player sees reinforcements from 0, so level 4 reads as 3.
        txtLevel.Text = $"<color=#FFFFFF>{Math.Max(rune.level - 1, 0)}</color>/<color=#FFA000>{Runes.ReinforceMaxLevel.GetValueOrDefault(rune.grade)}</color>";
        txtEquipted.Text = page == RelicPage.Page_None ? "" : Runes.GetRelic((int)page)?.Name + TextEnum.MESSAGE_UI_RunePopupDetail_01.Text();

        DrawOptions(rune);
        DrawSet(rune);
        var (attack, defence) = ChangeOfTotals(rune, character);
        (txtTotalAttack.Text, txtTotalDefence.Text) = (StatusObjectData.GetDisplayString_RichTotalDelta(attack, "-"), StatusObjectData.GetDisplayString_RichTotalDelta(defence, "-"));

        // Switches buttons on by the rune's state alone; the host's wish to hide them is applied
        // further down and would be undone if this came later.
        ShowButtons(rune, isWorn: page != RelicPage.Page_None);
        // The lock depends on ShowFunctionButtons only, so it stays when just the option buttons
        // are hidden.
        m_lock.Owner.Active = ShowFunctionButtons && CanShowLockButton();
        // Only mirrors the rune's state, hence no notification as for a change by the player.
        m_lock.Switch(rune.isLock, notify: false);
        if (!ShowFunctionButtons || isHideOptionButtons)
            HideOptionButtons();
        ShowExpiry(rune);
    }

    public void HideOptionButtons()
    {
        foreach (var button in OptionButtons)
            button.Active = false;
        m_Buttons.Active = false;
    }

    /// <summary>For runes that nobody holds yet.</summary>
    public void HideOptionBonus()
    {
        txtOptionBonus.Text = "";
        btnOptionBonusHelp.Active = m_lock.Owner.Active = false;
    }

    public void HideSellButton() => btnSell.Active = false;

    public void HideCompareButton() => m_CompareButton.Active = false;

    /// <summary>Only the player's own runes have a lock.</summary>
    public bool CanShowLockButton() => DataSource is { } rune && UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(rune.serial) is not null;

    /// <summary>The toggle follows when the server has answered.</summary>
    public void OnClickLock() => PacketFlow_Item.CS_ItemLock(DataSource, !m_lock.IsOn);

    public void ClickBonusHelp() => OnClickBonusHelp.DoEach();

    public void ClickCompare() => OnClickCompare.DoEach(this, DataSource!);

    /// <summary>
    /// Does nothing for a rune that belongs to no set.
    /// </summary>
    public void ClickSet()
    {
        if (SetOf(DataSource) is { } set)
            UI_BMessageBox_RuneSet.Show(set, CountOnRelic(set));
    }

    public void ClickSell() => OnClickSell.DoEach(this, DataSource!);

    public void ClickPutOn() => OnClickPutOn.DoEach(this, DataSource!);

    public void ClickPutOff() => OnClickPutOff.DoEach(this, DataSource!);

    public void ClickUpgrade() => OnClickUpgrade.DoEach(this, DataSource!);

    public void ClickCompound() => OnClickCompound.DoEach(this, DataSource!);

    public void ClickReinforce() => OnClickReinforce.DoEach(this, DataSource!);

    public void ClickReinforceInit() => OnClickReinforceInit.DoEach(this, DataSource!);

    public void ClickDecompose() => OnClickDecompose.DoEach(this, DataSource!);

    /// <summary>
    /// Drops the comparison, so that the next rune shown here is not measured against an old
    /// target. The host has to set it again for each showing.
    /// </summary>
    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        (CurrentComparisonType, ComparisonTarget) = (ComparisonTypes.None, null);
    }

    private void ShowButtons(InvenItemClient rune, bool isWorn)
    {
        // A rune with an expiry time may not grow, whatever its level. Of those without one, a
        // full rune of grade 5 gets upgrade and compound, a full one of grade 6 neither, and one
        // that is not full gets reinforce.
        var (isFull, mayGrow, isBelowTop) = (Runes.IsFull(rune.grade, rune.level), rune.nEpochTimeExpire < 1, rune.grade < TopGrade);
        m_Buttons.Active = true;
        (btnPutOn.Active, btnSell.Active, btnPutOff.Active) = (!isWorn, !isWorn, isWorn);
        btnUpgrade.Active = isFull && isBelowTop && mayGrow;
        btnCompound.Active = isFull && isBelowTop && mayGrow && !rune.isLock;
        btnReinforce.Active = !isFull && mayGrow;
        // Level 1 is a rune without reinforcement, which has nothing to reset.
        btnReinforceInit.Active = rune.level > 1 && mayGrow;
        // Open only to unlocked top grade runes that are not worn and have an entry in the
        // decomposition table. The level must exceed the entry's condition: with a condition of 3,
        // level 4 is the first that passes.
        m_DecomposeButton.Active = !isWorn && !isBelowTop && mayGrow && !rune.isLock
            && ItemDecompositionDataTable.instance.GetData(rune) is { } parts && rune.level > parts.LevelCondition;
    }

    private void DrawOptions(InvenItemClient rune)
    {
        // Against an empty slot the target is null, and then the whole main stat counts as gain.
        // In Target mode a missing target means no comparison at all.
        var compares = CurrentComparisonType == ComparisonTypes.Slot || (CurrentComparisonType == ComparisonTypes.Target && ComparisonTarget is not null);
        statusMain.Draw(StatOf(rune, 0), StatOf(rune, 0, withBonus: false), useGradeColor: false, compares, StatOf(ComparisonTarget, 0));
        foreach (var (i, line) in statusSubs.Index())
            line.Draw(StatOf(rune, i + 1), StatOf(rune, i + 1, withBonus: false), useGradeColor: true, useCompareTarget: false, null);
        // Adds the bonus counts of all options: counts of 0, 2 and 1 read as 3 of 5.
        txtOptionBonus.Text = rune.HasRandomOption ? TextEnum.MESSAGE_UI_RunePopupDetail_02.Text(rune.bonus_options.Sum(static count => count), MostBonuses) : "";
        btnOptionBonusHelp.Active = rune.HasRandomOption;
    }

    /// <summary>
    /// Looks the stat up by level, grade and the option at that position. Without bonus it asks for
    /// the same stat with a bonus count of 0, and Draw takes the difference of the two as the bonus
    /// part. The position must exist in both options and bonus_options.
    /// </summary>
    private static StatusObjectData? StatOf(InvenItemClient? rune, int position, bool withBonus = true) => rune is null ? null
        : StatusDataTable.instance.GetStatus_Rune(rune.level, rune.grade, (int)rune.options[position], withBonus ? rune.bonus_options[position] : (byte)0);

    /// <summary>
    /// A null rune matches no set, so callers may pass DataSource unchecked.
    /// </summary>
    private static RuneSet? SetOf(InvenItemClient? rune) => Runes.Sets.Find(set => set.Index == rune?.itemData.refSetItemIndex);

    /// <summary>
    /// Counts the slots of the open relic whose rune belongs to the set. The rune on show adds to
    /// the count only if it is worn there, and without an open relic the count is 0.
    /// </summary>
    private int CountOnRelic(RuneSet set) => DataSourceRelic is not { } relic || Character is not { } character ? 0
        : Enumerable.Range(0, (int)Slot.Max).Count(slot => character.Equipments.Runes[(RelicPage)relic.Index, (Slot)slot]?.itemData.refSetItemIndex == set.Index);

    private void DrawSet(InvenItemClient rune)
    {
        var set = SetOf(rune);
        txtSetInfo.Owner.Active = txtSetValue01.Owner.Active = set is not null;
        if (set is null)
            return;

        var pieces = CountOnRelic(set);
        (txtSetInfo.Text, txtSetValue01.Text) = (TextEnum.MESSAGE_UI_RunePopupDetail_03.Text(set.Name, pieces, set.SetCount), set.Description);
        // White until the set is complete: with a SetCount of 4, three pieces stay white and the
        // fourth brings the highlight.
        txtSetInfo.Color = txtSetValue01.Color = pieces < set.SetCount ? Color.White : Color.FromRgb(0xFFEB04);
    }

    private void ShowExpiry(InvenItemClient rune)
    {
        // An older countdown would go on writing the previous rune's time into the same label.
        StopRoutine(m_corExpire);
        m_UI_TimeLimit.Active = rune.nEpochTimeExpire > 0;
        // The countdown is only started on a live object; otherwise the panel is shown without it.
        if (m_UI_TimeLimit.Active && Owner.IsLive)
            m_corExpire = StartRoutine(CountDown(UtilCode.EpochToDateTime(rune.nEpochTimeExpire)));
    }

    /// <summary>
    /// Rewrites the remaining time once a second by the server's clock, not the device's, and hides
    /// the popup when the end is reached. A rune that has already run out skips the loop and is
    /// hidden without a wait.
    /// </summary>
    private IEnumerator CountDown(DateTime end)
    {
        while (end > NetworkManager.ServerNow)
        {
            m_textExpireTime.Text = UI_ItemInfo_Popup.RemainingText(TextEnum.UI_ITEM_EXPIRE_TERM, end - NetworkManager.ServerNow);
            yield return Wait.Seconds(1);
        }
        SetActiveObject(false);
    }

    private void OnInventoryChanged()
    {
        // Runs on each change of the inventory, but only a lock that differs from the toggle
        // matters here. OnClickLock leaves the toggle as it was, so a difference means that the
        // rune's lock has changed since the last drawing.
        if (DataSource is not { } rune || rune.isLock == m_lock.IsOn || !m_lock.IsLive)
            return;

        UI_BMessageLine.Show((rune.isLock ? TextEnum.MESSAGE_UI_ItemInfo_Popup_01 : TextEnum.MSG_ETC_05).Text());
        // Brings the toggle in line with the rune, so the next inventory change does not repeat
        // the message.
        UpdateView(true, m_isHideOptionButtons);
    }
}
