using Engine;

[PlainTemplate(false)]
public partial class UI_GuildSystem : UIPopup
{
    public void ShowGuildMain(bool showGuildOther) { }

    public void GoGuildJoin(UI_GuildJoin.TabType tabType) { }
}

[PlainTemplate(false)]
public partial class UI_GuildJoin : UIBase
{
    public enum TabType
    {
        GuildWarRanking = 0,
        Search = 1,
        RequestedJoin = 2,
        Create = 3,
        Max = 4,
    }
}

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
