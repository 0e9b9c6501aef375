[Engine.PlainTemplate(false)]
public partial class UI_AvatarBuff_Popup : UIPopup;
