[Engine.PlainTemplate(false)]
public partial class UI_GuildDungeonEnter : UIPopup;
