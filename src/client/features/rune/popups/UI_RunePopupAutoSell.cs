using Engine;

/// <summary>Sells all runes of some grades, but for those that are worn, locked or reinforced. The grades are remembered on the device.</summary>
public sealed class UI_RunePopupAutoSell : UIPopup
{
    public const string AutoSellSetting = "RuneAutoSellSetting";

    private const int HighestPlainGrade = 3;

    public Label txtCost, txtCount;
    public Toggle[] toggleGrades = [];

    public XAction<DialogResults> OnClose { get; } = new();

    private static InvenItemClientContainer RuneBag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.rune];

    public static UI_RunePopupAutoSell Show() => UIManager.instance.New<UI_RunePopupAutoSell>();

    public override void OnAwake()
    {
        var setting = Preferences.Get(AutoSellSetting, "");
        foreach (var (i, toggle) in toggleGrades.Index())
            toggle.Switch(i < setting.Length && setting[i] == '1', notify: false);
        UpdateView();
    }

    public override bool OnDownBackButton()
    {
        ClickClose();
        return true;
    }

    /// <summary>No more than one request may name.</summary>
    public List<int> GetSelectedItemSerials()
    {
        var worn = CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments.Runes;
        return [.. (from rune in RuneBag.Items
                    where rune is { isLock: false, level: <= 1 } && worn?.IsEquipped(rune) != true && toggleGrades.Index().Any(toggle => toggle.Item.IsOn && toggle.Index == rune.grade - 1)
                    select rune.serial).Take((int)E_INVENTORY.MAX_ITEM_SELL_CNT)];
    }

    public void UpdateView()
    {
        var serials = GetSelectedItemSerials();
        txtCost.Text = StringUtil.StringThousandsSeperate(serials.Sum(static serial => (long)(RuneBag[serial]?.itemData.price ?? 0)));
        txtCount.Text = TextEnum.MESSAGE_UI_ItemAutoSell_Popup_01.Text(serials.Count);
    }

    public void ClickOk()
    {
        if (GetSelectedItemSerials().Exists(static serial => RuneBag[serial]?.grade > HighestPlainGrade))
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.MESSAGE_UI_RunePopupAutoSell_01).OnOK = () => Answer(DialogResults.Ok);
        else
            Answer(DialogResults.Ok);
    }

    public void ClickClose() => Answer(DialogResults.Cancel);

    private void Answer(DialogResults result)
    {
        Preferences.Set(AutoSellSetting, string.Concat(toggleGrades.Select(static toggle => toggle.IsOn ? '1' : '0')));
        OnClose.DoEach(result);
    }
}
