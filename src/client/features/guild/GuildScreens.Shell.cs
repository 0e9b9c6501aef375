using Engine;

[PlainTemplate(false)]
public partial class UI_GuildWeekReward_Popup : UIPopup
{
    public void UpdateView(SC_GuildMemberWeeklyRewardReceive reply) { }
}

[PlainTemplate(false)]
public partial class UI_GuildMVPMessage_Popup : UIBase
{
    public static void Show(string message1, string messages2, bool useQueue, float playTime) { }
}

[PlainTemplate(false)]
public partial class UI_GuildBoard_Buff : UIBase;

[PlainTemplate(false)]
public partial class UI_GuildBoard_WeekRank : UIBase
{
    public void SearchRemainButton() { }
}

[PlainTemplate(false)]
public partial class UI_GuildBoard_Rank : UIBase
{
    public void SearchRemainButton() { }
}

public partial class UI_GuildAttend_Popup : UIPopup;

public partial class UI_GuildDonation_Popup : UIPopup;

public partial class UI_GuildDevelop_Popup : UIPopup;

public partial class UI_GuildContribute_Popup : UIPopup;

public partial class UI_GuildOption_Popup : UIPopup;

public partial class UI_GuildNews_Popup : UIPopup;

public partial class UI_GuildMasterChange_Popup : UIPopup;

public partial class UI_GuildAgit_Member : UIPopup;

public partial class UI_GuildTrend_Popup : UIPopup
{
    public void SetAsSelectPopup(IEnumerable<E_GUILD_CATEGORY> selected, Action<IEnumerable<E_GUILD_CATEGORY>> onChanged) { }
}
