/*
 * Fills the character window and keeps it current while it is shown. WhenEnabled takes the
 * selected character once, writes its name and emblem, and binds the update methods to level,
 * experience, inventory, status, gold and vigor through WhileShown. Each notice then redraws its
 * own part, with experience and vigor sharing ShowProgress. The fighting rules are started from
 * the same place by FollowBattleState.
 */
using Engine;

/// <summary>The character at a glance: level, totals, bag, gold, vigor, and whether other players may attack it.</summary>
public sealed partial class UI_CharacterBattleInfo : UIPopup
{
    public Image m_imgJobIcon, m_imgAmoutOfExp, m_imgAmoutOfVoigor;
    public Label m_txtName, m_txtTitle, m_txtLevel;
    public Label m_txtAmountOfExp, m_txtAmountOfMaxExp, m_txtPercentOfExp, m_txtRequireExpForLevelUp;
    public Label m_txtAmountOfAttack, m_txtAmountOfDefense, m_txtAmountOfEquip, m_txtAmountOfGold;
    public SceneObject m_EquipMaxIndicator;
    public Label m_txtPercentOfVigor, m_txtAmountOfVigor, m_txtAmountOfMaxVigor, m_txVigorState;
    public Button m_btnVigorInfo, m_InfoButton;
    public UI_ButtonState m_CharacterSlotEffectButtonState, m_TitleButtonState;
    public SceneObject m_InfoButton_Lock;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    public void OnClickVigorInfo() => UIManager.instance.Open<UI_VigorReset>();

    public void OnClickCharacterEffect() => UIManager.instance.Open<UI_CharacterEffect>();

    public void OnClickShowCharacterTitlePopup()
    {
        // While the titles are locked, a press does nothing.
        if (!UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.CHAR_TITLE))
            UIManager.instance.Open<UI_TitleInfoPopup>();
    }

    public void OnClickRunDashboard() => SceneManager.instance.GoToLobbyScene();

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    protected override void WhenEnabled()
    {
        // Without a selected character nothing is written or bound, the battle state included.
        if (Selected is not { } character)
            return;

        ItemLooks.SetSprite(m_imgJobIcon, character.IconClassEmblem + "_InGame");
        m_txtName.Text = character.CharacterNick;
        UpdateTitle();
        WhileShown.BindTitle(UpdateTitle);
        // Progress within a level depends on both the level and the experience, so either change
        // redraws the whole block.
        WhileShown.Bind(character.LevelChanged, (_, _) => UpdateLevel(character));
        WhileShown.Bind(character.Exp, (_, _) => UpdateLevel(character));
        WhileShown.Bind(UserDataStorage.ItemInventoryInfo, (store, _) => UpdateInventory(store, character));
        WhileShown.BindStatus(_ => UpdateTotals(character));
        // This listener is registered per currency flag, so adding and removing are paired by
        // hand. Both must name the same method and flag, or the handler would stay registered
        // after the window is gone.
        WhileShown.Add(
            () => Account.AddListener(AccountInformation.CurrencyUpdateFlag.Gold, UpdateGold, getValue: true),
            () => Account.RemoveListener(AccountInformation.CurrencyUpdateFlag.Gold, UpdateGold));
        WhileShown.Bind(UserDataStorage.VigorInfo.VigorPoint, UpdateVigor);
        WhileShown.Bind(UserDataStorage.VigorInfo.CurrentCondition, UpdateVigorCondition);
        WhileShown.Bind(IndicatorTarget.CharacterSlotEffect, m_CharacterSlotEffectButtonState.SetIndicatorState);
        WhileShown.Bind(IndicatorTarget.Title, m_TitleButtonState.SetIndicatorState);
        FollowBattleState();

        m_InfoButton.Interactable = SceneManager.instance.IsFieldScene();
        // Outside a field the lock is shown without asking for the content limit; in a field the
        // limit alone decides.
        m_InfoButton_Lock.Active = !m_InfoButton.Interactable || UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.CHARACTER, 0, 0);
    }

    private static void ShowProgress(long amount, long most, Image bar, Label percent, Label amountText, Label mostText)
    {
        // The cast comes before the division, as whole numbers would give 0 for any unfinished
        // bar. The percent text is cut, not rounded: 999 of 1000 fills the bar to 0.999 and reads
        // 99. A maximum of 0 gives 0 for both.
        bar.Amount = most > 0 ? (float)amount / most : 0;
        (percent.Text, amountText.Text, mostText.Text) = ($"{(most > 0 ? amount * 100 / most : 0)}", UtilCode.UnitPoint(amount), "/" + UtilCode.UnitPoint(most));
    }

    private void UpdateTitle() => m_txtTitle.WriteTitle(Selected, TextEnum.BattleInfoNoTitle);

    private void UpdateLevel(CharacterObjectData character)
    {
        CharacterLevelDataTable.instance.GetCurrentExp(character.Level, character.Exp.Value, out var progress, out var need);
        // Keeps the bar within its length and the remainder from going negative: with 500 needed,
        // a progress of 620 becomes 500 and leaves 0. The need must not be negative, or Math.Clamp
        // throws.
        progress = Math.Clamp(progress, 0, need);
        m_txtLevel.Text = $"Lv {character.Level}";
        ShowProgress(progress, need, m_imgAmoutOfExp, m_txtPercentOfExp, m_txtAmountOfExp, m_txtAmountOfMaxExp);
        m_txtRequireExpForLevelUp.Text = CharacterLevelDataTable.instance.IsHighest(character.Level)
            ? TextEnum.BattleInfoHighestLevel.Text()
            : TextEnum.BattleInfoExpLeft.Text(need - progress);
    }

    private void UpdateInventory(InvenItemInformation store, CharacterObjectData character)
    {
        var bag = store.GetPlayerInventory()[InventoryOfCharacter.Bag.item];
        (m_txtAmountOfEquip.Text, m_EquipMaxIndicator.Active) = ($"{bag.count} / {bag.size}", bag.IsFull);
        // Attack and defence are recounted on an inventory change too, not just on a status
        // notice.
        UpdateTotals(character);
    }

    private void UpdateTotals(CharacterObjectData character)
    {
        // The recount has to come before the two totals are read.
        character.CalcStatusCurrent();
        (m_txtAmountOfAttack.Text, m_txtAmountOfDefense.Text) = (UtilCode.UnitPoint(character.TotalAttack), UtilCode.UnitPoint(character.TotalDefence));
    }

    /// <summary>
    /// The flag is not looked at, since the listener is registered for gold alone; the amount is
    /// read afresh from the account.
    /// </summary>
    private void UpdateGold(AccountInformation.CurrencyUpdateFlag flag, AccountInformation account) =>
        m_txtAmountOfGold.Text = UtilCode.UnitPoint(account.GetCurrency(E_PRICE_TYPE.COIN));

    private void UpdateVigor(uint vigorPoint, ParameterType parameter) =>
        ShowProgress(vigorPoint, VigorDataTable.instance.MaxVigorPoint, m_imgAmoutOfVoigor, m_txtPercentOfVigor, m_txtAmountOfVigor, m_txtAmountOfMaxVigor);

    /// <summary>
    /// The condition is null until the server has told of the vigor, and the text is empty until
    /// then.
    /// </summary>
    private void UpdateVigorCondition(VigorConditionData? condition, ParameterType parameter) =>
        m_txVigorState.Text = condition is null ? "" : VigorManager.GetConditionDesc(condition);
}
