/// <summary>The player's guild. It comes unasked, at login and when he joins.</summary>
public sealed partial class SC_GuildDetailInfo() : Packet(CSID.SC_GuildDetailInfo)
{
    public E_RESULT result;
    /// <summary>
    /// A struct without an initializer: until the message is read, its strings and lists are null.
    /// </summary>
    public GuildDetailInfo info;
}

/// <summary>Asks for the guild's ranks and weekly figures.</summary>
public sealed class CS_GuildSubContentInfo() : Packet(CSID.CS_GuildSubContentInfo);

public sealed partial class SC_GuildSubContentInfo() : Packet(CSID.SC_GuildSubContentInfo)
{
    public E_RESULT result;
    public GuildSubContentInfo info;
    public int preSeasonBundleRank;
    public bool isCategoryChanged;
}

/// <summary>What the player has done for his guild today.</summary>
public sealed partial class SC_GuildUserInfo() : Packet(CSID.SC_GuildUserInfo)
{
    public E_RESULT result;
    public GuildUserInfo info;
}

/// <summary>Asks for everything about the guild anew; <see cref="SC_GuildChangeInfo"/> comes last.</summary>
public sealed class CS_GuildChangeInfo() : Packet(CSID.CS_GuildChangeInfo);

public sealed partial class SC_GuildChangeInfo() : Packet(CSID.SC_GuildChangeInfo)
{
    /// <summary>
    /// The only field, so this message marks the end of the refresh and brings no guild data
    /// itself.
    /// </summary>
    public E_RESULT result;
}

public sealed partial class CS_GuildChangeName() : Packet(CSID.CS_GuildChangeName)
{
    public string guildName = "";
    /// <summary>
    /// Names the item that is used up for the new name; the answer repeats it.
    /// </summary>
    public int itemSerialMaterial;
}

public sealed partial class SC_GuildChangeName() : Packet(CSID.SC_GuildChangeName)
{
    public E_RESULT result;
    public string guildName = "";
    public int itemSerialMaterial;
    /// <summary>
    /// What is left of the item, not what was taken: a stack of 5 that loses 1 gives 4.
    /// </summary>
    public ushort MaterialStackAfterConsume;
}

public sealed partial class SC_GuildChangeNameDelivery() : Packet(CSID.SC_GuildChangeNameDelivery)
{
    /// <summary>
    /// The answer to the request has no guild number, but this notice has, so a receiver can tell
    /// whose name changed.
    /// </summary>
    public long guildNo;
    public string guildName = "";
    /// <summary>
    /// Comes only with this notice; SC_GuildChangeName does not carry it.
    /// </summary>
    public int guildNameChangeTime;
}

public sealed partial class CS_GuildChangeNotice() : Packet(CSID.CS_GuildChangeNotice)
{
    public string notice = "";
    /// <summary>
    /// Travels with the text, so a caller who changes only one of the two must send the other as it
    /// stands.
    /// </summary>
    public bool isNoticeHide;
}

public sealed partial class SC_GuildChangeNotice() : Packet(CSID.SC_GuildChangeNotice)
{
    public E_RESULT result;
    public string notice = "";
    public bool isNoticeHide;
}

public sealed partial class SC_GuildChangeNoticeDelivery() : Packet(CSID.SC_GuildChangeNoticeDelivery)
{
    public long guildNo;
    public string notice = "";
    public bool isNoticeHide;
}

public sealed partial class CS_GuildChangeSetting() : Packet(CSID.CS_GuildChangeSetting)
{
    /// <summary>
    /// All six settings go out together. A caller who changes one must fill in the present values
    /// of the others, or they are sent as zero and false.
    /// </summary>
    public E_GUILD_JOIN_TYPE joinType;
    public E_GUILD_JOIN_REQ_TYPE joinReqType;
    public int limitLv;
    public int limitArea;
    public bool isAutoGuildWar;
    /// <summary>
    /// Zero stands for no automatic pick: GuildManager.AutoIndunPick stops its timer on it.
    /// </summary>
    public int autoIndunTowerPickFloor;
}

public sealed partial class SC_GuildChangeSetting() : Packet(CSID.SC_GuildChangeSetting)
{
    public E_RESULT result;
    public E_GUILD_JOIN_TYPE joinType;
    public E_GUILD_JOIN_REQ_TYPE joinReqType;
    public int limitLv;
    public int limitArea;
    /// <summary>
    /// Only the answer has this; neither the request nor the notice to the guild does.
    /// </summary>
    public bool isChangeJoinTypeAuto;
    public bool isAutoGuildWar;
    public int autoIndunTowerPickFloor;
}

public sealed partial class SC_GuildChangeSettingDelivery() : Packet(CSID.SC_GuildChangeSettingDelivery)
{
    public long guildNo;
    public E_GUILD_JOIN_TYPE joinType;
    public E_GUILD_JOIN_REQ_TYPE joinReqType;
    public int limitLv;
    public int limitArea;
    public bool isAutoGuildWar;
    public int autoIndunTowerPickFloor;
}

public sealed partial class CS_GuildChangeCategory() : Packet(CSID.CS_GuildChangeCategory)
{
    /// <summary>
    /// Made with two elements to agree with the attribute; whoever assigns another array must keep
    /// that length.
    /// </summary>
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr = new E_GUILD_CATEGORY[2];
}

public sealed partial class SC_GuildChangeCategory() : Packet(CSID.SC_GuildChangeCategory)
{
    public E_RESULT result;
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr = new E_GUILD_CATEGORY[2];
}

public sealed partial class SC_GuildChangeCategoryDelivery() : Packet(CSID.SC_GuildChangeCategoryDelivery)
{
    public long guildNo;
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr = new E_GUILD_CATEGORY[2];
}

/// <summary>Tells that the player has seen the new categories.</summary>
public sealed class CS_GuildChangeCategoryConfirm() : Packet(CSID.CS_GuildChangeCategoryConfirm);

public sealed partial class CS_GuildAdvertiseRegist() : Packet(CSID.CS_GuildAdvertiseRegist)
{
    public string introduction = "";
}

public sealed partial class SC_GuildAdvertiseRegist() : Packet(CSID.SC_GuildAdvertiseRegist)
{
    /// <summary>
    /// Success brings no text or end time here; those are in SC_GuildChangeIntroDelivery.
    /// </summary>
    public E_RESULT result;
}

public sealed class CS_GuildAdvertiseRemove() : Packet(CSID.CS_GuildAdvertiseRemove);

public sealed partial class SC_GuildAdvertiseRemove() : Packet(CSID.SC_GuildAdvertiseRemove)
{
    public E_RESULT result;
}

/// <summary>The advertisement and its end.</summary>
public sealed partial class SC_GuildChangeIntroDelivery() : Packet(CSID.SC_GuildChangeIntroDelivery)
{
    public long guildNo;
    public string intro = "";
    public int advertiseExpireTime;
}

public sealed partial class CS_GuildNews() : Packet(CSID.CS_GuildNews)
{
    public int page;
}

public sealed partial class SC_GuildNews() : Packet(CSID.SC_GuildNews)
{
    public E_RESULT result;
    /// <summary>
    /// Given apart from newsInfo, which holds one page: its length is no measure of all the news.
    /// </summary>
    public int totalNewsCount;
    /// <summary>
    /// Repeats the page asked for, so an answer can be matched to its request.
    /// </summary>
    public int page;
    public GuildNews[] newsInfo = [];
}

/// <summary>How far the guild is in the tower.</summary>
public sealed partial class SC_GuildTowerInfoDelivery() : Packet(CSID.SC_GuildTowerInfoDelivery)
{
    public long guildNo;
    /// <summary>
    /// The automatic pick needs this to be at least the chosen floor: for floor 12, a value of 11
    /// ends the timer and 12 lets it pick.
    /// </summary>
    public int indunTowerClearFloor;
    /// <summary>
    /// Anything but zero means that a floor is already chosen, and the automatic pick stops.
    /// </summary>
    public int indunTowerChellengeFloor;
}
