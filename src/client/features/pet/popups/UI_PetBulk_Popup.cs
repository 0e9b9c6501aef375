/*
 * Lets the player pick items of the pet bag by kind and grade, to sell them or to break them down.
 * Each change of a box ends in Refresh, which takes the items from Pick of the concrete dialog,
 * adds up PriceOf and leaves the serials and the total for the submit step. The dialog for sales
 * only raises OnSubmit and leaves the sale to its listener, while the one for breaking checks the
 * gold, asks the player and sends the request itself.
 */
using Engine;

/// <summary>Picks many items of the pet bag by the boxes that the player ticks.</summary>
public abstract class UI_PetBulk_Popup : UIPopup
{
    public Toggle m_SelectAllToggle;

    /// <summary>In the order that the kind of dialog tells.</summary>
    public Toggle[] m_Toggles = [];
    public Label m_TotalCountText, m_TotalPriceText;
    public Button m_SubmitButton;

    public List<int> SelectedItemSerials { get; private set; } = [];

    protected long TotalPrice { get; private set; }

    protected static IEnumerable<InvenItemClient> Bag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items;

    public void OnSelectAll()
    {
        // Switched silently, so that the sums are made once after the loop and not for each box.
        foreach (var toggle in m_Toggles)
            toggle.Switch(m_SelectAllToggle.IsOn, notify: false);
        Refresh();
    }

    public void OnTick()
    {
        // The box for all follows the others: it is ticked just when each of them is.
        m_SelectAllToggle.Switch(m_Toggles.All(static toggle => toggle.IsOn), notify: false);
        Refresh();
    }

    public abstract void OnClickSubmit();

    protected override void WhenEnabled() => Refresh();

    protected bool IsOn(int toggle) => m_Toggles[toggle].IsOn;

    /// <summary>Whether an item is of a ticked kind; a group without a tick takes every kind, also those that it has no box for.</summary>
    protected bool IsTicked(int firstToggle, int count, int kind) =>
        !Enumerable.Range(firstToggle, count).Any(IsOn) || ((uint)kind < (uint)count && IsOn(firstToggle + kind));

    /// <summary>None while nothing is ticked.</summary>
    protected abstract IEnumerable<InvenItemClient> Pick();

    protected abstract long PriceOf(InvenItemClient item);

    protected virtual bool MayPay => true;

    protected virtual void Refresh()
    {
        // Pick must not be asked without a tick, since IsTicked lets a group without one take
        // every kind, and the whole bag that qualifies would be chosen.
        var items = m_Toggles.Any(static toggle => toggle.IsOn) ? Pick().ToList() : [];
        // Has to be set before MayPay is read below, which may compare the gold with it.
        TotalPrice = items.Sum(PriceOf);
        SelectedItemSerials = items.ConvertAll(static item => item.serial);
        m_SubmitButton.Interactable = items.Count > 0;
        m_TotalCountText.Text = TextEnum.MESSAGE_UI_ItemAutoSell_Popup_01.Text(items.Count);
        ItemLooks.SetText(m_TotalPriceText, StringUtil.StringThousandsSeperate(TotalPrice), MayPay ? Color.White : UI_PetGrowUpBase.LackingColor);
    }
}

/// <summary>Sells what no pet wears, up to grade 5. The boxes: weapons, armour, jewellery; then the grades 3 to 5.</summary>
public sealed class UI_PetPopupAutoSell : UI_PetBulk_Popup
{
    /// <summary>
    /// Kinds is also the index of the first box for a grade: boxes 0 to 2 are kinds, 3 to 5 are
    /// grades.
    /// </summary>
    private const int Kinds = 3, Grades = 3, FirstGrade = 3, HighestGrade = 5, LowestLevel = 1;

    public XAction OnSubmit { get; } = new();

    public override void OnClickSubmit() => OnSubmit.DoEach();

    /// <summary>
    /// Grade 4 gives 4 - 3 = 1 and so asks box 3 + 1 = 4. Grade 1 gives -2, which no box covers:
    /// such an item is taken only while no grade is ticked.
    /// </summary>
    protected override IEnumerable<InvenItemClient> Pick() =>
        Bag.Where(item => item is { isLock: false, level: <= LowestLevel, grade: <= HighestGrade, itemData: { Type: E_ITEM_TYPE.PET_EQUIP, price: > 0 } }
            && !PetManager.instance.IsEquippedItem(item) && IsTicked(0, Kinds, KindOf(item.itemData.SubType)) && IsTicked(Kinds, Grades, item.grade - FirstGrade));

    protected override long PriceOf(InvenItemClient item) => item.itemData.price;

    /// <summary>
    /// What is neither weapon nor necklace falls to box 1.
    /// </summary>
    private static int KindOf(E_ITEM_SUB_TYPE subType) => subType switch { E_ITEM_SUB_TYPE.EQUIP_PET_WEAPON => 0, E_ITEM_SUB_TYPE.EQUIP_PET_ACC_NECK => 2, _ => 1 };
}

/// <summary>Lets up to 20 pets go that were never fed, of the grades 3 to 5.</summary>
public sealed class UI_PetPopupBreak : UI_PetBulk_Popup
{
    private const int Grades = 3, FirstGrade = 3, MostPets = 20, LowestLevel = 1;

    public override void OnClickSubmit()
    {
        if (!MayPay)
        {
            ShopManager.instance.ShowBuyCoin();
            return;
        }

        // The serials are read when the player agrees, not when the question opens.
        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI__PET_DECOMPOSITION_ALERT).OnOK = () =>
        {
            PacketFlow_Item.CS_ItemDecomposition((ItemGrowInfo_Decomposition)UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemDecomposition)!, 1, SelectedItemSerials);
            Close();
        };
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // MayPay depends on the gold, so a change of it has to redraw the price and the button.
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.Gold, Refresh);
    }

    /// <summary>
    /// The lowest grades go first when more than 20 match: of 15 pets of grade 3 and 10 of grade 4,
    /// all 15 and the first 5 are taken. Within a grade the order of the bag stays.
    /// </summary>
    protected override IEnumerable<InvenItemClient> Pick() => Bag
        .Where(item => item is { level: <= LowestLevel, itemData.Type: E_ITEM_TYPE.PET } && UI_PetGrowUpBreak.IsBreakable(item) && IsTicked(0, Grades, item.grade - FirstGrade))
        .OrderBy(static item => item.grade).Take(MostPets);

    /// <summary>
    /// A pet without a row adds nothing to the total.
    /// </summary>
    protected override long PriceOf(InvenItemClient item) => ItemDecompositionDataTable.instance.GetData(item)?.DecompositionPrice ?? 0;

    protected override bool MayPay => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN) >= TotalPrice;

    protected override void Refresh()
    {
        // The base comes first, because it sets the TotalPrice that MayPay compares.
        base.Refresh();
        UI_PetGrowUpBase.ShowAffordable(m_SubmitButton, MayPay);
    }
}
