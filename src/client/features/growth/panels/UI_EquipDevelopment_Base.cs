/*
 * Gives growth panels a common skeleton: a plain base that a window can hold without knowing the
 * model, and a generic one that works on the model UserDataStorage keeps for GetGrowType. A press
 * in the bag goes through OnClickInvenItem to SetMain, which asks the model first and redraws
 * slots, preview, bag and price only when the model accepts. Derived panels add their own part in
 * hooks such as SetMain_Success, SetMaterial_Success and Refresh_Develop. The choice lives in the
 * model and not in the panel, so Init clears model and slots together. What WhenEnabled
 * subscribes, WhenDisabled has to remove.
 */
using Engine;
using Result = ItemGrowInfo_Base.Result;

/// <summary>The panel of one operation of growth, as its window knows it.</summary>
public abstract partial class UI_EquipDevelopment_Base : BComponent
{
    protected static readonly Color EnoughColor = Extension.FromBytes(240, 240, 240, 255), LackColor = Extension.FromBytes(219, 0, 0, 240);

    /// <summary>
    /// Either slot may be missing, as SetSlotItem skips a holder that does not exist.
    /// </summary>
    [Optional] public UI_ItemSlotHolder? m_mainSlot;
    [Optional] public UI_ItemSlotHolder? m_materialSlot;

    /// <summary>The screen that the window stands in.</summary>
    public IEquipDevelopmentBaseOwner? DevelopmentOwner { get; set; }
    public UI_AwakenSoulInfo? SoulItemOwner => DevelopmentOwner as UI_AwakenSoulInfo;

    public abstract ItemGrowTypes GetGrowType { get; }

    protected static UI_CharacterInfo? CharacterInfoUI => UIManager.instance.Get<UI_CharacterInfo>();
    protected static UI_AwakenSoulInfo? AwakenSoulInfoUI => UIManager.instance.Get<UI_AwakenSoulInfo>();
    protected static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    protected static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    protected static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;

    /// <summary>Empties the panel.</summary>
    public abstract void Init(bool refresh);

    /// <summary>
    /// A change of tab drops the choice made so far, as Init clears the model too.
    /// </summary>
    public virtual void OnChanged_ItemPartTab() => Init(refresh: true);

    public void OnClickMainSlot(ItemClient? item) => OnClickMainSlot_Impl(item?.invenItemClient);

    public void OnClickMaterialSlot(ItemClient? item) => OnClickMaterialSlot_Impl(item?.invenItemClient);

    public void OnClickInvenItem(ItemClient? item)
    {
        // The bag may show something else in its place now, which the second press of a double click is not meant for.
        LatePresses.TakeAsOne();
        OnClickInvenItem_Impl(item?.invenItemClient);
    }

    protected static void InitSlot(UI_ItemSlotHolder? holder) => SetSlotItem(holder, null);

    /// <summary>Without the mark that a chosen item has in the bag.</summary>
    protected static void SetSlotItem(UI_ItemSlotHolder? holder, ItemClient? item)
    {
        if (!holder.Exists())
            return;

        // The holder draws from the same item object that the bag uses, so the mark is off only
        // during UpdateView and put back right after it. A null item draws an empty slot and has
        // no mark to restore.
        var isSelected = item?.selected ?? false;
        item?.selected = false;
        holder.UpdateView(item, createImmediate: true, null);
        item?.selected = isSelected;
    }

    protected static void ShowGrade(Label label, int grade, E_ITEM_SUB_TYPE subType) =>
        (label.Text, label.Color) = (ItemDataTable.GetGradeText(grade), ItemDataTable.GetGradeColor(grade, subType));

    public static void ShowAmount(Label label, long amount, bool isEnough) =>
        (label.Text, label.Color) = (StringUtil.StringThousandsSeperate(amount), isEnough ? EnoughColor : LackColor);

    protected abstract void OnClickMainSlot_Impl(InvenItemClient? item);

    protected virtual void OnClickMaterialSlot_Impl(InvenItemClient? item) { }

    protected abstract void OnClickInvenItem_Impl(InvenItemClient? item);
}

/// <summary>Binds a panel to its model: the slots, the bag's filter, the price and the button.</summary>
public abstract partial class UI_EquipDevelopment_Base<T> : UI_EquipDevelopment_Base where T : ItemGrowInfo_Base
{
    /// <summary>Lets sealed items count as materials.</summary>
    [Optional] public Toggle? m_ExchangeItemToggle;

    /// <summary>
    /// Looked up anew at each use. A derived panel must pair GetGrowType with the matching T, or
    /// the cast throws.
    /// </summary>
    protected T GetGrowInfo => (T)UserDataStorage.GetItemGrowInfo(GetGrowType)!;

    public override void Init(bool refresh)
    {
        // The model outlives the panel, so a choice left from an earlier showing has to go before
        // the slots are drawn empty.
        GetGrowInfo.Clear();
        InitSlot(m_mainSlot);
        InitSlot(m_materialSlot);
        if (m_ExchangeItemToggle.Exists())
        {
            m_ExchangeItemToggle.Owner.Active = !MarketManager.IsMarketContentsOff();
            // Set without notifying, since this only copies the stored setting into the toggle and
            // is no press by the player.
            m_ExchangeItemToggle.Switch(SealExchange.Use, notify: false);
        }
        // A caller that chooses an item straight afterwards passes false, as ChooseAgain does:
        // SetMain then refreshes bag and price once, instead of once for the empty panel and again
        // for the item.
        if (!refresh)
            return;

        Refresh_Inventory();
        Refresh_Develop();
    }

    public virtual void OnClickToggleExchangeUse(bool value)
    {
        // Stored before the redraw, so that the preview and price are worked out with the new
        // setting.
        SealExchange.Use = value;
        Refresh_Main();
    }

    protected override void WhenCreated()
    {
        if (m_mainSlot.Exists())
            m_mainSlot.AddOnClick(OnClickMainSlot);
        if (m_materialSlot.Exists())
            m_materialSlot.AddOnClick(OnClickMaterialSlot);
        // Runs after the shared click handlers are attached, so a panel that wants another handler
        // on a slot can set it here.
        OnAwake();
    }

    protected virtual void OnAwake() { }

    protected override void WhenEnabled()
    {
        // Both listeners join without being called for the present value, because Init draws the
        // whole panel just below.
        Account.AddListener(AccountInformation.CurrencyUpdateFlag.CommonCurrency, OnUpdateResources, getValue: false);
        UserDataStorage.ItemInventoryInfo.AddListenerDelegate(OnBagChanged, getValue: false);
        Init(refresh: true);
        SealExchange.AddOnFinish(OnFinishExchangeSealItem);
        AddEvent();
    }

    protected override void WhenDisabled()
    {
        RemoveEvent();
        Account.RemoveListener(AccountInformation.CurrencyUpdateFlag.CommonCurrency, OnUpdateResources);
        UserDataStorage.ItemInventoryInfo.RemoveListenerDelegate(OnBagChanged);
        SealExchange.DeleteOnFinish(OnFinishExchangeSealItem);
        GetGrowInfo.Clear();
        // A panel hidden in mid-presentation would otherwise leave the top bar locked; closing the
        // popup in here unlocks it.
        EndPresentation();
    }

    /// <summary>Listens for the operation's reply, for as long as the panel is shown.</summary>
    protected abstract void AddEvent();

    protected abstract void RemoveEvent();

    /// <summary>
    /// The pressed item does not matter: a press on the main slot takes the item out and empties
    /// the panel.
    /// </summary>
    protected override void OnClickMainSlot_Impl(InvenItemClient? item) => SetMain(null);

    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        if (item is not null)
            SetMain(item);
    }

    /// <param name="item">Null empties the panel.</param>
    protected void SetMain(InvenItemClient? item)
    {
        if (item is null)
        {
            Init(refresh: true);
            return;
        }
        // The order counts: the item already chosen is left alone, and the model takes a new one
        // before anything is drawn. On refusal Accepts shows the reason and the slots stay as they
        // were.
        if (item == GetGrowInfo.MainItem || !Accepts(GetGrowInfo.SetMain(item)))
            return;

        SetSlotItem(m_mainSlot, item);
        SetSlotItem(Presentation?.MainItemClone, item);
        // Comes before Refresh_Develop, which may rely on values set here, such as the experience
        // from which a level-up panel counts.
        SetMain_Success();
        Refresh_Inventory();
        Refresh_Develop();
    }

    protected virtual void SetMain_Success() { }

    protected virtual void SetMaterial(InvenItemClient? item) { }

    protected virtual void SetMaterial_Success() { }

    /// <summary>Shows a changed choice of materials.</summary>
    protected void ShowMaterial(InvenItemClient? item)
    {
        SetSlotItem(m_materialSlot, item);
        // The card that has flown keeps its item until the result covers it.
        if (item is not null)
            SetSlotItem((Presentation as MergePresentation)?.MaterialItemClone, item);
        // Must precede Refresh_Develop, as the hook works out the expected result that the refresh
        // then shows.
        SetMaterial_Success();
        Refresh_Develop();
        Refresh_Inventory();
    }

    /// <summary>Tells the player why, if not.</summary>
    protected bool Accepts(Result result)
    {
        if (result != Result.Success)
            ShowErrorMessage(result);
        // Returned as a bool so that callers can join the model's answer to their own conditions.
        return result == Result.Success;
    }

    protected virtual void ShowErrorMessage(Result result) { }

    protected virtual void Refresh_Inventory()
    {
        // The filter is set without sorting because the forced sort follows below.
        Store.SetFilterItemGrowType(GetGrowType, doSort: false);
        Store.SortForced = true;
        Store.SortForce(initComparer: false);
        // OnBagChanged listens to this same object while the panel is enabled, so an override of
        // Refresh_Held should not call Refresh_Inventory.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    protected virtual void Refresh_Develop() => Refresh_Cost();

    /// <summary>Draws the chosen item's preview anew, as what the player holds has changed.</summary>
    protected void Refresh_Main()
    {
        // With nothing chosen there is no preview to renew, and SetMain_Success may count on a
        // main item.
        if (GetGrowInfo.MainItem is null)
            return;

        SetMain_Success();
        Refresh_Develop();
    }

    protected virtual void OnFinishExchangeSealItem() => Refresh_Main();

    /// <summary>Materials can come by mail while the panel is open.</summary>
    protected virtual void Refresh_Held() { }

    private void OnBagChanged(InvenItemInformation inventory, ParameterType parameter) => Refresh_Held();

    /// <summary>
    /// A change of currency affects whether the price can be paid, so the price and button are
    /// redrawn and the choice is kept.
    /// </summary>
    private void OnUpdateResources(AccountInformation.CurrencyUpdateFlag flag, AccountInformation account) => Refresh_Cost();
}
