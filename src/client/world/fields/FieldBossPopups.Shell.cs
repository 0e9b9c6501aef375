public partial class UI_BossAppear_Popup : UIPopup;

public partial class UI_BossTimer_Popup : UIPopup;
