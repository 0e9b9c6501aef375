public partial class UI_TitleInfoPopup : UIPopup
{
    public override void Open()
    {
        ContentLimitManager.ShowNotReady();
        Close();
    }
}

[Engine.PlainTemplate(false)]
public partial class UI_AvatarBuff_Popup : UIPopup;
