using System.Text.Json.Serialization;

namespace Server;

/// <summary>A guild. What it has is in its documents, as with a character.</summary>
internal sealed record Guild(Documents Documents, long Number) : Owner(Documents, Scope.Guild, Number)
{
    public GuildRecord Record => State<GuildRecord>();
    public string Name => Record.Name;
    public List<GuildMember> Members => Record.Members;

    public GuildMember? Find(long character) => Members.Find(member => member.Character == character);

    public GuildMember? Find(Character character) => Find(character.Number);

    public bool IsMaster(Character character) => Record.Master == character.Number;

    /// <summary>The master and his helpers.</summary>
    public bool IsManager(Character character) => IsMaster(character) || Find(character)?.Type == E_GUILD_MEMBER_TYPE.SUBMASTER;

    public int LevelOf(int category) => Record.Buffs.Find(buff => buff.Category == category)?.Level ?? 0;
}

/// <summary>Times are in seconds since 1970.</summary>
internal sealed class GuildRecord : IDated
{
    public string Name { get; set; } = "";
    public string FormerName { get; set; } = "";
    public int NameChangeTime { get; set; }
    public E_REALM Realm { get; set; }
    public int CreateTime { get; set; }
    public string Notice { get; set; } = "";
    public bool IsNoticeHidden { get; set; }
    public string Introduction { get; set; } = "";
    public int AdvertiseExpires { get; set; }
    public E_GUILD_CATEGORY[] Categories { get; set; } = [E_GUILD_CATEGORY.FREE, E_GUILD_CATEGORY.SOLO];
    public E_GUILD_JOIN_TYPE JoinType { get; set; }
    public E_GUILD_JOIN_REQ_TYPE JoinReqType { get; set; }
    public int LimitLevel { get; set; }
    public int LimitArea { get; set; }
    public bool IsAutoWar { get; set; }
    public int PickFloor { get; set; }

    public int Level { get; set; } = 1;

    /// <summary>All since its creation.</summary>
    public long Experience { get; set; }
    public long Gold { get; set; }
    public long Relics { get; set; }

    public long Founder { get; set; }
    public long Master { get; set; }
    public List<GuildMember> Members { get; } = [];
    public List<GuildApplication> Applications { get; } = [];

    /// <summary>Applications that no manager has been told of yet.</summary>
    public int NewApplications { get; set; }
    public List<GuildBuff> Buffs { get; } = [];

    /// <summary>Newest first.</summary>
    public List<GuildEvent> News { get; } = [];

    public int AttendedYesterday { get; set; }
    public GuildWeek ThisWeek { get; set; } = new();
    public GuildWeek LastWeek { get; set; } = new();
    public int BestRank { get; set; }
    public float BestPercent { get; set; }

    /// <summary>How often the boss of the hall was called this week.</summary>
    public int HallRaids { get; set; }

    public void KeepTo(ServerClock clock)
    {
        CreateTime = clock.Past(CreateTime);
        Members.ForEach(member => member.JoinTime = clock.Past(member.JoinTime));
    }
}

internal sealed class GuildMember
{
    public long Character { get; set; }
    public int JoinTime { get; set; }
    public E_GUILD_MEMBER_TYPE Type { get; set; }
    public int TotalDonation { get; set; }
    public int TotalActivity { get; set; }
    public MemberWeek ThisWeek { get; set; } = new();

    /// <summary>What his part of last week's shares goes by.</summary>
    public MemberWeek LastWeek { get; set; } = new();

    /// <summary>When he attended today; 0 when he has not.</summary>
    public int AttendTime { get; set; }

    /// <summary>The reward for yesterday's attendance is his, or there is none.</summary>
    public bool HasAttendanceReward { get; set; } = true;
    public int DayGold { get; set; }
    public int DayRelics { get; set; }

    /// <summary>The <see cref="ServerClock.Day"/> on which he lost his rank.</summary>
    public int DismissedDay { get; set; }
}

internal sealed class MemberWeek
{
    public int Donation { get; set; }
    public int Activity { get; set; }
    public E_GUILD_MEMBER_TYPE Type { get; set; }

    /// <summary>His parts of the donation reward and of the shares are paid, or there are none.</summary>
    public bool HasDonationReward { get; set; } = true;
    public bool HasShares { get; set; } = true;

    [JsonIgnore] public int Points => Donation + Activity;
}

/// <summary>A guild's week: what its members did, what it put aside for them, and its rank by that.</summary>
internal sealed class GuildWeek
{
    public int Donation { get; set; }
    public int Activity { get; set; }
    public long Gold { get; set; }
    public long Relics { get; set; }
    public long Emeralds { get; set; }

    /// <summary>Only of a week that is over; 0 for none.</summary>
    public int Rank { get; set; }
    public float Percent { get; set; }

    [JsonIgnore] public long Score => Donation + Activity;
}

internal sealed record GuildApplication(long Character, int Time);

internal sealed record GuildBuff(int Category, int Level);

/// <param name="Name">The character's, as it was then.</param>
internal sealed record GuildEvent(E_GUILD_NEWS_TYPE Type, int Time, long Character = 0, string Name = "", long Index = 0, long Count = 0, string Text = "");

/// <summary>A character's side of its guild.</summary>
internal sealed class GuildTies
{
    /// <summary>0 for none.</summary>
    public long Guild { get; set; }

    /// <summary>The guild that it has applied to; 0 for none.</summary>
    public long Application { get; set; }

    /// <summary>By guild: the day on which it was last rejected or expelled there.</summary>
    public Dictionary<long, int> TurnedAway { get; } = [];
}

/// <summary>All guilds, and how far they have been settled.</summary>
internal sealed class GuildRegister : IDated
{
    public long LastNumber { get; set; }
    public List<long> Numbers { get; } = [];
    public int Day { get; set; }
    public int Week { get; set; }

    public void KeepTo(ServerClock clock) => (Day, Week) = (Math.Min(Day, clock.Day), Math.Min(Week, clock.Week));
}
