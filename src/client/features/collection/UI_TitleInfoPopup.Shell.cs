public partial class UI_TitleInfoPopup : UIPopup;
