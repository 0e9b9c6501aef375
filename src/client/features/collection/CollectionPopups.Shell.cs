public partial class UI_PictorialBookEffect_Popup : UIPopup;

public partial class UI_CostumePopupAutoSell : UIPopup
{
    public XAction<DialogResults, List<int>> OnClosed { get; } = new();

    public static UI_CostumePopupAutoSell Show() => UIManager.instance.Open<UI_CostumePopupAutoSell>();
}
