using static E_RESULT;

namespace Server;

/// <summary>How long a character has played on a day. Times are in seconds.</summary>
internal sealed class PlayedTime : DayCounts
{
    public int Seconds { get; set; }

    /// <summary>Up to when they are counted; what follows counts while the character is in the game.</summary>
    public int Until { get; set; }

    /// <summary>What is due up to it is paid.</summary>
    public int Rewarded { get; set; }
}

/// <summary>Pays for the time that a character plays in a day, from its midnight on.</summary>
internal sealed class PlayingTime : Feature
{
    /// <summary>Lists of <see cref="PlayingTimeRewardItemData"/>. Those of the second come with the reward of the same time.</summary>
    private const int Rewards = 710001, BonusRewards = 710002;

    /// <summary>A reward that is no package.</summary>
    private const int PlainTarget = 1;

    /// <summary>The client counts the time by itself, and may be ahead by so many seconds.</summary>
    private const int Drift = 1;

    private const int MinutesOfDay = 24 * 60;

    /// <summary>A server that dies takes no more of it.</summary>
    private static readonly TimeSpan Beat = TimeSpan.FromSeconds(10);

    protected override void Register()
    {
        On<CS_RewardCharacterPlayingTime>(Take);
        WhenInGame(Begin);
        When<CharacterLeaving>(leaving => Count(leaving.Player.Character));
        When<DayBegan>(_ => World.Players.FindAll(player => player.Selected is not null).ForEach(Tell));

        // The client has counted it, too.
        When<StoodStill>(gap =>
        {
            foreach (var player in World.Players.FindAll(static player => player.Selected is not null))
            {
                player.Character.State<PlayedTime>().Until += (int)gap.Time.TotalSeconds;
                Tell(player);
            }
        });
        World.Every(Beat, () => World.Players.FindAll(static player => player.Selected is not null).ForEach(player => Count(player.Character)));
        Cheat(E_CHEAT_TYPE.STATUSREWARD_ONTIME, WithMinutes(static (played, seconds) => played.Seconds = seconds));
        Cheat(E_CHEAT_TYPE.STATUSREWARD_ELAPSEDTIME, WithMinutes(static (played, seconds) => played.Rewarded = Math.Max(0, played.Seconds - seconds)));
    }

    /// <summary>As if the character had played enough today and taken everything.</summary>
    public void PassToday(Character character) =>
        (character.State<PlayedTime>().Day, character.State<PlayedTime>().Rewarded) = (Clock.Day, int.MaxValue);

    private CheatCommand WithMinutes(Action<PlayedTime, int> change) => Cheats.WithNumber((player, minutes) =>
    {
        change(Count(player.Character), (int)Math.Min(minutes, MinutesOfDay) * 60);
        Tell(player);
    });

    private IEnumerable<PlayingTimeRewardItemData> RowsOf(int list) => Tables.Rows<PlayingTimeRewardItemData>().Where(row => row.Index == list);

    /// <summary>Brings the time of a character in the game up to now.</summary>
    private PlayedTime Count(Character character)
    {
        var played = character.State<PlayedTime>();
        if (played.Day != Clock.Day)
            (played.Day, played.Seconds, played.Rewarded, played.Until) = (Clock.Day, 0, 0, Math.Max(played.Until, ServerClock.ToEpoch(Clock.StartOf(Clock.Day))));
        played.Seconds += Clock.Epoch - played.Until;
        played.Until = Clock.Epoch;
        return played;
    }

    private void Begin(Player player)
    {
        player.Character.State<PlayedTime>().Until = Clock.Epoch;
        Tell(player);
    }

    private void Tell(Player player)
    {
        var played = Count(player.Character);
        player.Send(new SC_CharacterPlayingTimeReward
        {
            targetType = PlainTarget,
            expirationDate = ServerClock.ToEpoch(Clock.NextDay),
            baseRewardIndex = Rewards,
            bonusRewardIndex = BonusRewards,
            accumulatedTime = played.Seconds,
            rewardedTime = played.Rewarded,
        });
    }

    /// <summary>One after the other, the earliest first.</summary>
    private void Take(Player player, CS_RewardCharacterPlayingTime request)
    {
        var played = Count(player.Character);
        var next = RowsOf(Rewards).FirstOrDefault(row => row.rewardTime * 60 > played.Rewarded);
        if (next is null || request.charNo != player.Character.Number || request.idx != Rewards || request.rewardTime != next.rewardTime * 60
            || request.rewardTime > played.Seconds + Drift)
        {
            player.Refuse<SC_RewardCharacterPlayingTime>(FAILED_INVALID_USER_HOST_STATE);
            return;
        }

        played.Rewarded = request.rewardTime;
        World.GrantAndTell(player, E_REWARD_WHY.NONE, RowsOf(BonusRewards).Where(row => row.rewardTime == next.rewardTime).Prepend(next).Select(row => Reward.Of(row.RewardInfo)));
        player.Send(new SC_RewardCharacterPlayingTime
        {
            eResult = SUCCESSED,
            charNo = request.charNo,
            accumulatedTime = played.Seconds,
            rewardedTime = played.Rewarded,
        });
    }
}
