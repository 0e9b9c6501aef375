public partial class UI_TitleInfoPopup : UIPopup
{
    public override void Open()
    {
        ContentLimitManager.ShowNotReady();
        Close();
    }
}

public partial class UI_CostumePopupAutoSell : UIPopup
{
    public XAction<DialogResults, List<int>> OnClosed { get; } = new();

    public static UI_CostumePopupAutoSell Show() => UIManager.instance.Open<UI_CostumePopupAutoSell>();
}

[Engine.PlainTemplate(false)]
public partial class UI_AvatarBuff_Popup : UIPopup;
