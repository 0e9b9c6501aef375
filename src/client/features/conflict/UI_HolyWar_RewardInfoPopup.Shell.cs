[Engine.PlainTemplate(false)]
public partial class UI_HolyWar_RewardInfoPopup : UIPopup;
