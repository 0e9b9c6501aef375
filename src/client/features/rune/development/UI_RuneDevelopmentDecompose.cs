/*
 * Shows a rune, the reward for breaking it and the price, all from its row in
 * ItemDecompositionDataTable. Setting DataSource redraws the view, and so does a change of
 * currency while it is shown. A click on the button passes the checks and a confirmation before
 * ClickDecompose hands the rune to the owner, which has to do the rest.
 */
using Engine;

/// <summary>Breaks a rune of the highest grade into stones.</summary>
public sealed class UI_RuneDevelopmentDecompose : BComponent
{
    private InvenItemClient? m_DataSource;

    public UI_ItemSlotHolder m_MainItemSlot, m_RewardItemSlot;
    public Label m_Cost, m_RewardItemName, m_RewardItemCount;
    public Button m_DecomposeButton;

    public XAction ClearMainItem { get; } = new();
    public XAction<InvenItemClient> ClickDecompose { get; } = new();

    public InvenItemClient? DataSource
    {
        get => m_DataSource;
        set
        {
            m_DataSource = value;
            UpdateView();
        }
    }

    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0);

    /// <summary>
    /// Checks gold first, then room in the item bag, and only then asks. Gold equal to the price is
    /// enough. The confirmation keeps the rune of this click, even if DataSource changes before OK.
    /// </summary>
    public void OnClickDecompose()
    {
        if (m_DataSource is not { } rune || ItemDecompositionDataTable.instance.GetData(rune) is not { } row)
            return;

        if (Gold < row.DecompositionPrice)
            ShopManager.instance.ShowBuyCoin();
        else if (UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].IsFull)
            UI_BMessageBox.Show(TextEnum.UI_DECOMPOSITION_ALERT_INVEN);
        else
            UI_BMessageBox.ShowOkCancel(TextEnum.UI_DECOMPOSITION_ALERT).OnOK = () => ClickDecompose.DoEach(rune);
    }

    protected override void WhenCreated() => m_MainItemSlot.AddOnClick(_ =>
    {
        // Setting null redraws the empty view before listeners hear of it.
        DataSource = null;
        ClearMainItem.DoEach();
    });

    protected override void WhenEnabled()
    {
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, UpdateView);
        // Brings the price colour up to date with gold that changed while hidden.
        UpdateView();
    }

    private void UpdateView()
    {
        var row = ItemDecompositionDataTable.instance.GetData(m_DataSource);
        // A rune without a row is logged, not thrown: the view goes on with no reward and the
        // button off.
        if (m_DataSource is not null && row is null)
            CrashReporter.instance.LogException(new InvalidDataException($"[ItemDecompositionData] not found index : {m_DataSource.index}"));

        // The reward is made for the selected character, so one must be selected whenever there is
        // a row.
        var reward = row is null ? null
            : RewardItem.CreateRewardItem(row.RewardType, row.RewardRefIndex, row.RewardAmount, CharacterManager.instance.GetSelectedCharacterObjectData()!.CharacterTableIndex, isUnique: false);
        m_MainItemSlot.UpdateView(m_DataSource);
        m_RewardItemSlot.UpdateView(reward);
        (m_RewardItemName.Text, m_RewardItemCount.Text) = (reward?.item_name ?? "", row is null ? "" : row.RewardAmount + TextEnum.UI_EQUIPDEVELOPMENT_DECOMPOSITION_COUNT.Text());
        m_DecomposeButton.Interactable = row is not null;
        // Without a row the price counts as 0, which a balance of 0 still covers, so the text
        // stays white.
        var price = row?.DecompositionPrice ?? 0;
        ItemLooks.SetText(m_Cost, StringUtil.StringThousandsSeperate(price), Gold < price ? Color.FromRgb(0xFF0000) : Color.White);
    }
}
