using Engine;

/// <summary>Sells all items of one bag that its ticks choose. The ticks are remembered on the device; its opener sells the items and deletes it.</summary>
public abstract class UI_PopupAutoSell : UIPopup
{
    private const char On = '1', Off = '0';

    private List<int> m_shown = [];

    public Label txtCost, txtCount;
    public Button btnSell;

    public XAction<DialogResults> OnClose { get; } = new();

    protected static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    protected abstract InvenItemClientContainer Bag { get; }

    protected abstract string SettingKey { get; }

    /// <summary>In the order in which they are stored.</summary>
    protected abstract IEnumerable<Toggle> Toggles { get; }

    private IEnumerable<InvenItemClient> Selected => GetSelectedItemSerials().Select(serial => Bag[serial]).OfType<InvenItemClient>();

    public abstract bool CanSellItem(InvenItemClient item);

    public override void OnAwake()
    {
        LoadSetting();
        UpdateView();
    }

    public override bool OnDownBackButton()
    {
        ClickClose();
        return true;
    }

    /// <summary>Only items whose number and price the player has read. What has come into the bag since stays there.</summary>
    public List<int> GetSelectedItemSerials() => m_shown.FindAll(serial => Bag[serial] is { } item && CanSellItem(item));

    public void UpdateView()
    {
        var items = Choose().ToList();
        m_shown = items.ConvertAll(static item => item.serial);
        btnSell.Interactable = items.Count > 0;
        txtCost.Text = StringUtil.StringThousandsSeperate(items.Sum(static item => (long)item.itemData.price));
        txtCount.Text = TextEnum.MESSAGE_UI_ItemAutoSell_Popup_01.Text(items.Count);
    }

    /// <summary>Asks first if something valuable is among the items.</summary>
    public void ClickOk()
    {
        var warning = TextEnum.UI_DELETE_WARNING_MSG;
        UtilCode.CheckItemTierAndGrade(Selected.Any(item => IsItemToAskForSale(item, ref warning)), warning, () => Answer(DialogResults.Ok));
    }

    public void ClickClose() => Answer(DialogResults.Cancel);

    public void LoadSetting()
    {
        var setting = Preferences.Get(SettingKey, "");
        foreach (var (i, toggle) in Toggles.Index())
            toggle.Switch(i < setting.Length && setting[i] == On, notify: false);
    }

    public void SaveSetting() => Preferences.Set(SettingKey, string.Concat(Toggles.Select(static toggle => toggle.IsOn ? On : Off)));

    protected static bool IsOn(Toggle[] toggles, int index) => index >= 0 && index < toggles.Length && toggles[index].IsOn;

    protected virtual IEnumerable<InvenItemClient> Choose() => Bag.Items.Where(CanSellItem);

    protected virtual bool IsItemToAskForSale(InvenItemClient item, ref TextEnum warning) =>
        UtilCode.IsItemToAskForSale(item.itemData, item.AttributeOptionIndex, ref warning);

    private void Answer(DialogResults result)
    {
        SaveSetting();
        OnClose.DoEach(result);
    }
}
