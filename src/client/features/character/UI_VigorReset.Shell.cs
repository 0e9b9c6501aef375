public partial class UI_VigorReset : UIPopup;
