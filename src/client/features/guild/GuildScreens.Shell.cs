public partial class UI_GuildAgit_Member : UIPopup;
