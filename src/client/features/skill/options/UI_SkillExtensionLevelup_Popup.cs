/*
 * Shows the present and next level of a skill's specialise option with the chance and the price,
 * and sends the try to the server. UpdateView stores the option, its successor and the price row,
 * and the other update methods draw from these. After a try the reply opens the result card: a
 * failure ends there, while a success waits for the card to close and then reloads the popup with
 * the new option. Changes to gold or the bag redraw the costs in between.
 */
using System.Collections;
using Engine;

/// <summary>Tries to raise a skill's specialise option by one level. The price is paid whether the try succeeds or not.</summary>
public sealed class UI_SkillExtensionLevelup_Popup : UIPopup
{
    private int m_SkillIndex;
    /// <summary>
    /// The next option is null at the top level, and OnClickLevelup then sends nothing.
    /// </summary>
    private SkillOptionData? m_SkillOptionSpecializeData, m_NextSkillOptionSpecializeData;
    private SkillOptionLevelData? m_NextSkillOptionLevelData;

    public Label m_NameText, m_CurrentLevelText, m_CurrentValueText, m_NextLevelText, m_NextValueText, m_SuccessText, m_GoldText;
    public SceneObject m_NextLevelGroup, m_MaxLevelGroup, m_MaxLevelButton;
    public UI_ScrollViewTemplate m_MaterialScrollView;
    public Button m_LevelupButton;

    /// <summary>
    /// A null row gives false: comparing with a null NeedGold is false, and the &amp;&amp; then
    /// keeps next.MaterialInfos from being read. Having exactly the price is enough, and a row
    /// without materials depends on gold alone.
    /// </summary>
    public static bool CanGrowMaterialsAndGold(SkillOptionLevelData? next) =>
        SkillOptionUtil.Gold >= next?.NeedGold && next.MaterialInfos.All(static material => SkillOptionUtil.Bag.GetStackableItemCount((uint)material.RefIndex) >= material.Amount);

    /// <summary>
    /// Also called after a success, with the option just reached, so it must set or hide the parts
    /// for both the next and the top level.
    /// </summary>
    public void UpdateView(int skillIndex, SkillOptionData skillOptionSpecializeData)
    {
        var (current, options) = (skillOptionSpecializeData, SkillOptionDataTable.instance);
        var (next, max) = (options.GetNextLevelSkillOptionSpecializeData(current), options.GetSkillOptionSpecializeMaxLevel(current.SkillOptionGroupIndex));
        (m_SkillIndex, m_SkillOptionSpecializeData, m_NextSkillOptionSpecializeData) = (skillIndex, current, next);
        // The price is looked up under the level to be reached, so an option at level 2 is priced
        // by the row for 3.
        m_NextSkillOptionLevelData = next is null ? null : SkillOptionLevelDataTable.instance.GetLevelData(next.SkillOptionGroupIndex, next.SlotLevel);

        SkillOptionUtil.Write(current, m_NameText, m_CurrentValueText);
        m_CurrentLevelText.Text = SkillLooks.Level(current.SlotLevel, max);
        (m_NextLevelGroup.Active, m_MaxLevelGroup.Active) = (next is not null, next is null);
        if (next is not null)
            (m_NextLevelText.Text, m_NextValueText.Text) = (SkillLooks.Level(next.SlotLevel, max), SkillOptionSet.GetStatusValueText(next));
        UpdateSuccessProbablility(m_NextSkillOptionLevelData);
        UpdateCosts();
    }

    /// <summary>
    /// Pairs each material with an item to draw. The slot's UpdateView casts its data to this very
    /// tuple type, so the two must change together.
    /// </summary>
    public void UpdateMaterialView(SkillOptionLevelData? next)
    {
        var characterIndex = CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterTableIndex ?? 0;
        m_MaterialScrollView.ShowIf(next is not null);
        m_MaterialScrollView.SetData((next?.MaterialInfos ?? []).Select(material => (material, RewardItem.CreateRewardItem(material, characterIndex))));
    }

    /// <summary>
    /// Turns hundredths of a percent into percent: a rate of 2550 becomes 25.50. Without a row the
    /// text is hidden.
    /// </summary>
    public void UpdateSuccessProbablility(SkillOptionLevelData? next) =>
        m_SuccessText.WriteOrHide(next is null ? null : TextEnum.AWAKEN_SKILL_OPTION_10.Text($"{next.SuccessRate * 0.01:0.00}%"));

    public void UpdateLevelupButton(SkillOptionLevelData? next)
    {
        m_MaxLevelButton.Active = next is null;
        m_LevelupButton.ShowIf(next is not null);
        m_LevelupButton.Interactable = CanGrowMaterialsAndGold(next);
        // Without a row the amount is empty text, and the comparison with null is false, so it is
        // not marked as short.
        m_GoldText.Write($"{next?.NeedGold:n0}", SkillLooks.RedIf(SkillOptionUtil.Gold < next?.NeedGold));
    }

    /// <summary>
    /// Names the option of the next level, not the one held. The popup stays open, since it shows
    /// the outcome itself.
    /// </summary>
    public void OnClickLevelup()
    {
        if (m_NextSkillOptionSpecializeData is { } next)
            PacketFlow.CS_SkillOptionSpecializeGrowUp(m_SkillIndex, next.Index, next.SlotLevel);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(CharacterManager.instance.OnSkillOptionSpecializeGrowUpSucceeded, OnSkillOptionSpecializeGrowUpSucceeded);
        // A change of gold cannot alter the material counts, so only the button and the price are
        // redrawn.
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.Gold, () => UpdateLevelupButton(m_NextSkillOptionLevelData));
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateCosts());
    }

    /// <summary>
    /// The result card is a screen of its own and would outlive this popup. The check for the
    /// manager covers the case where it has been destroyed first.
    /// </summary>
    protected override void WhenDestroyed()
    {
        if (UIManager.instance is var screens && screens.Exists())
            screens.Delete<UI_SkillExtensionLevelup_Result>();
        base.WhenDestroyed();
    }

    private void UpdateCosts()
    {
        UpdateMaterialView(m_NextSkillOptionLevelData);
        UpdateLevelupButton(m_NextSkillOptionLevelData);
    }

    /// <summary>
    /// Runs for an accepted try, whether it raised the level or not. An option index that the table
    /// does not know is ignored.
    /// </summary>
    private void OnSkillOptionSpecializeGrowUpSucceeded(SC_SkillOptionSpecializeGrowUp packet)
    {
        if (SkillOptionDataTable.instance.GetSkillOptionData(packet.skillOptionSpecializeInfo.skillOptionIndex) is not { } option)
            return;

        if (packet.isGrowUpSuccess)
            StartRoutine(ShowSkillOptionSpecializeGrowUpSucceeded(packet.skillOptionSpecializeInfo, option));
        else
            UIManager.instance.GetOrNew<UI_SkillExtensionLevelup_Result>().ShowFail(option);
    }

    /// <summary>
    /// Keeps the old level on view behind the card until the player closes it.
    /// </summary>
    private IEnumerator ShowSkillOptionSpecializeGrowUpSucceeded(SkillOptionSpecializeInfo reached, SkillOptionData option)
    {
        var card = UIManager.instance.GetOrNew<UI_SkillExtensionLevelup_Result>();
        card.ShowSuccess(option);
        yield return new WaitForCloseUI(card);

        // Must be read before UpdateView, which replaces the field with the new option. The growth
        // display needs both.
        var former = m_SkillOptionSpecializeData;
        UpdateView(reached.skillIndex, option);
        UI_StatusGrowth.ShowActiveSkillOptionStatusGrowth(reached, former);
    }
}

/// <summary>A material, with how much of it the bag holds.</summary>
public sealed class UI_SkillExtensionLevelup_PopupSlot : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_AmountText;

    public static void OnClickMaterial(ItemClient? item) => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);

    /// <summary>
    /// Expects the tuple made by UpdateMaterialView; null or another type makes the cast throw.
    /// </summary>
    public override void UpdateView(object? data, bool isSelected)
    {
        var (material, item) = ((RewardInformation, RewardItem?))data!;
        var index = (uint)material.RefIndex;
        // Switched off before the holder draws the item, as the label below gives the amount. The
        // item may be null.
        item?.show_stack_count = false;
        m_ItemSlotHolder.UpdateView(item);
        m_ItemSlotHolder.SetOnClick(OnClickMaterial);
        m_AmountText.Text = UserDataStorage.ExchangeSealItemInfo.Value.CountText(SkillOptionUtil.Bag.GetStackableItemCount(index), material.Amount, index, false);
    }
}

/// <summary>Tells whether a try has succeeded. For a moment it cannot be clicked away.</summary>
public sealed class UI_SkillExtensionLevelup_Result : UIPopup, INotice
{
    [Record]
    public sealed class ResultUI
    {
        public SceneObject Group = null!;
        public Label NameText = null!, ValueText = null!;
    }

    /// <summary>
    /// Set by Show and read by Close to refuse closing for a while.
    /// </summary>
    private RemainTime m_BlockInputRemainTime;

    public ResultUI m_SuccessUI = new(), m_FailUI = new();
    public float m_EffectWaitSeconds = 0.5f;

    public void ShowSuccess(SkillOptionData option) => Show(option, m_SuccessUI);

    public void ShowFail(SkillOptionData option) => Show(option, m_FailUI);

    /// <summary>
    /// The target must be one of the two fields: they are compared by reference, and any other
    /// object would leave both groups hidden.
    /// </summary>
    public void Show(SkillOptionData option, ResultUI target)
    {
        (m_SuccessUI.Group.Active, m_FailUI.Group.Active) = (target == m_SuccessUI, target == m_FailUI);
        SkillOptionUtil.Write(option, target.NameText, target.ValueText);
        // Starts the wait anew at each showing, even if the card is already open.
        m_BlockInputRemainTime = m_EffectWaitSeconds;
    }

    /// <summary>
    /// A call during the wait is dropped, not put off: with 0.5 seconds, one at 0.3 does nothing
    /// and the player must close again later. The popup's routine goes on waiting until then.
    /// </summary>
    public override void Close()
    {
        if (m_BlockInputRemainTime <= 0)
            base.Close();
    }
}
