public partial class UI_GameResult_EternalSanctum : UIBase;
