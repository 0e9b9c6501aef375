public partial class UI_Friend_PlayerInfo : UIPopup;
