/// <summary>The milestones that the attribution service knows.</summary>
public static class TrelkAdsDefine
{
    public const string ADJUST_APP_LAUNCH = "APPLAUNCH";
    public const string ADJUST_LUMOXSN_COMPLETE = "LUMOXSN_COMPLETE";
    public const string ADJUST_CHRMAKE_COMP = "CHRMAKE_COMP";
    public const string ADJUST_DL2_COMP = "DL2_COMP";
    public const string ADJUST_MAIN_1_5_COMP = "MAIN1-5_COMP";
    public const string ADJUST_MAIN_2_18_STA = "MAIN2-18_STA";
    public const string ADJUST_MAIN_3_8_COMP = "MAIN3-8_COMP";
    public const string ADJUST_MAIN_4_1_COMP = "MAIN4-1_COMP";
    public const string ADJUST_MAIN_4_4_COMP = "MAIN4-4_COMP";
    public const string ADJUST_MAIN_5_1_COMP = "MAIN5-1_COMP";
    public const string ADJUST_MAIN_5_8_STA = "MAIN5-8_STA";
    public const string ADJUST_JOIN_GUILD = "JOIN_GUILD";
    public const string ADJUST_GUILD_FIRST_PLAY = "GUILD_FIRST_PLAY";
    public const string ADJUST_DUEL_FIRST_PLAY = "DUEL_FIRST_PLAY";
    public const string ADJUST_RAID_FIRST_PLAY = "RAID_FIRST_PLAY";
    public const string ADJUST_RVR_FIRST_PLAY = "RVR_FIRST_PLAY";
    public const string ADJUST_COLOSSEUM_FIRST_PLAY = "COLOSSEUM_FIRST_PLAY";
    public const string ADJUST_INVASION_FIRST_PLAY = "INVASION_FIRST_PLAY";
    public const string ADJUST_CONFLICT_FIRST_PLAY = "CONFLICT_FIRST_PLAY";
}

/// <summary>Tells the attribution service of milestones, so that it can say which advertisement brought the player.</summary>
public sealed class TrelkAdsHandler : Singleton<TrelkAdsHandler>
{
    private bool m_initOnce;

    /// <summary>Before it nothing is told.</summary>
    public void InitHandler() => m_initOnce = true;

    /// <summary>Empty for a quest that is no milestone. Each has a quest in either realm.</summary>
    public string EventNameFromQuestIndex(int questIndex) => !m_initOnce ? "" : questIndex switch
    {
        101010505 or 201010505 => TrelkAdsDefine.ADJUST_MAIN_1_5_COMP,
        102011801 or 202011801 => TrelkAdsDefine.ADJUST_MAIN_2_18_STA,
        103010804 or 203010804 => TrelkAdsDefine.ADJUST_MAIN_3_8_COMP,
        104010107 or 204010108 => TrelkAdsDefine.ADJUST_MAIN_4_1_COMP,
        104010405 or 204010404 => TrelkAdsDefine.ADJUST_MAIN_4_4_COMP,
        105010108 or 205010107 => TrelkAdsDefine.ADJUST_MAIN_5_1_COMP,
        105010801 or 205010801 => TrelkAdsDefine.ADJUST_MAIN_5_8_STA,
        _ => "",
    };

    public void AfterZelqoLogIn(string id)
    {
        if (m_initOnce)
            TrelkAds.setUserId(id);
    }

    public void TrackingEvent(string eventName)
    {
        if (m_initOnce && eventName != "")
            TrelkAds.trackingEvent(eventName);
    }
}

/// <summary>The attribution service on a desktop: it writes down what it is told. Nothing leaves the machine.</summary>
public static class TrelkAds
{
    private static readonly LocalJournal Journal = new("attribution.txt");

    public static void setUserId(string id) => Journal.Write("user " + id);

    public static void trackingEvent(string eventName) => Journal.Write("event " + eventName);
}
