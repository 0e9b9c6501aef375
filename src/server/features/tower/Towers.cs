/*
 * Lets a player climb the attribute towers one floor at a time, from the join request to the
 * reward. Dungeons hands joins for EternalSanctum_Single to Join, which checks and charges the
 * player, then opens a new host with a TowerRun as its rules. When that run ends, TowerRun sends
 * each player on the host a result; for a cleared floor it first calls Towers.Clear, which records
 * the height and grants the reward. TowerClimb holds the heights that Join checks, Clear raises
 * and Describe reports.
 */
using static E_RESULT;

namespace Server;

/// <summary>How far a character has climbed: by attribute, the highest floor cleared.</summary>
internal sealed class TowerClimb
{
    /// <summary>
    /// Keyed by the attribute's number. A missing key means that no floor is cleared and reads as
    /// 0.
    /// </summary>
    public Dictionary<int, int> Floors { get; } = [];

    public int In(E_ATTRIBUTE_OPTION_TYPE tower) => Floors.GetValueOrDefault((int)tower);
}

/// <summary>The towers that one climbs alone, floor by floor. The guilds' half is with <see cref="GuildTowers"/>.</summary>
internal sealed class Towers : Feature
{
    private Dungeons Dungeons => World.Get<Dungeons>();

    private GuildTowers Guilds => World.Get<GuildTowers>();

    protected override void Register()
    {
        Dungeons.LeaveTo(IndunTypes.EternalSanctum_Single, Join);
        On<CS_IndunTowerInfo>((player, _) => player.Send(Describe(player.Character)));
        // Does nothing when the player's host runs under other rules.
        OnInHost<CS_IndunTowerAbort>((actor, _) => (actor.Host.Rules as TowerRun)?.End(RunEnd.GivenUp));
        Cheat(E_CHEAT_TYPE.TOWER_SINGLE_FLOOR_SETTING, SetFloors);

        // A guild may go as high as its best climber.
        Cheat(E_CHEAT_TYPE.TOWER_GUILD_FLOOR_CLEAR, SetFloors);
    }

    private bool SetFloors(Player player, string[] values)
    {
        if (!int.TryParse(values.FirstOrDefault(), out var floor))
            return false;
        // The height caps the value: with 50 visible floors, 80 becomes 50 and -3 becomes 0. This
        // can also lower a record.
        foreach (var tower in Enumerable.Range(0, (int)E_ATTRIBUTE_OPTION_TYPE.MAX))
            player.Character.State<TowerClimb>().Floors[tower] = Math.Clamp(floor, 0, HeightOf((E_ATTRIBUTE_OPTION_TYPE)tower));
        return true;
    }

    /// <summary>Pays for a floor: the first time more than later.</summary>
    public SC_IndunResult Clear(Character character, IndunRuleData floor)
    {
        var climb = character.State<TowerClimb>();
        // Must be worked out before the record is written, as the reward depends on it too. With a
        // record of 4, floor 5 is a first clear; floor 5 again, or floor 3, is a repeat and leaves
        // the record alone.
        var isFirst = climb.In(floor.attribute_type) < floor.UIOrder;
        if (isFirst)
        {
            climb.Floors[(int)floor.attribute_type] = floor.UIOrder;
            // Comes after the new height is stored, so that the guild is not told the old one.
            if (World.Get<Guilds>().Of(character) is { } guild)
                Guilds.TellFloors(guild);
        }
        World.Raise(new Deed(character, DeedKind.ClearedDungeon, floor.RefMapIndex));
        World.Raise(new Acted(character, CONTENTS_ACTION.TOWER_SINGLE_DUNGEON_CLEAR, Subject: floor.RefMapIndex));
        var why = isFirst ? E_REWARD_WHY.TOWER_SINGLE_CLEAR : E_REWARD_WHY.TOWER_SINGLE_CLEAR_REPEAT;
        var result = Dungeons.ResultOf(character, floor, E_INDUN_ENTRY_MODE.TOWER_SINGLE);
        result.resultReward = World.AwardWithFixed(character, why, floor.RewardGold, floor.RewardExp, [.. RewardsOf(floor, why)]);
        return result;
    }

    /// <summary>
    /// First and repeat clears have rows of their own; without a matching row there is nothing
    /// beyond the floor's fixed gold and experience.
    /// </summary>
    public IEnumerable<Reward> RewardsOf(IndunRuleData floor, E_REWARD_WHY why) => Tables.Rows<EternalSanctumRewardData>()
        .Where(row => row.map_index == floor.RefMapIndex && row.e_reward_why == why)
        .Select(static row => Reward.Of(row.reward_type, row.reward_amount, row.reward_ref_index));

    /// <summary>
    /// A count that serves as the highest floor number, so visible floors must be numbered from 1
    /// without gaps.
    /// </summary>
    private int HeightOf(E_ATTRIBUTE_OPTION_TYPE tower) =>
        Tables.Rows<IndunRuleData>().Count(rule => rule.IndunType == IndunTypes.EternalSanctum_Single && rule.attribute_type == tower && rule.Visible);

    private SC_IndunTowerInfo Describe(Character character)
    {
        SC_IndunTowerInfo info = new() { result = SUCCESSED, todayTicket = World.Get<Tickets>().Describe(character, E_TICKET_TYPE.TOWER_GUILD) };
        foreach (var tower in Enumerable.Range(0, (int)E_ATTRIBUTE_OPTION_TYPE.MAX).Select(static type => (E_ATTRIBUTE_OPTION_TYPE)type))
            info.floorCleared.SetFloorCleared(tower, character.State<TowerClimb>().In(tower));
        Guilds.Describe(character, info);
        return info;
    }

    private void Join(Player player, IndunRuleData floor, CS_IndunJoin request)
    {
        var (character, ticket) = (player.Character, World.Get<Tickets>().Cost(E_TICKET_TYPE.TOWER_SINGLE, floor.TicketCountPerEnter));
        var result = SUCCESSED;
        // One floor above the record is the limit: with 4 cleared, 5 is open and 6 is refused.
        // Payment is tried last, so whoever fails a condition keeps his ticket.
        if (Guilds.IsSettling || !floor.IsAvailableOnLevel(character.Level) || floor.UIOrder > character.State<TowerClimb>().In(floor.attribute_type) + 1)
            result = FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        else
            World.TryPay(character, out result, ticket);
        if (result != SUCCESSED)
        {
            Dungeons.Refuse(player, request, result);
            return;
        }

        World.Raise(new Acted(character, CONTENTS_ACTION.TOWER_SINGLE_DUNGEON_PLAY, Subject: floor.RefMapIndex));
        var (hosts, run) = (World.Get<Hosts>(), new TowerRun(floor));
        // Arguments are evaluated from left to right: Open prepares the run before its Start is
        // read. Invite then takes the player off his present host.
        player.Send(new SC_IndunJoin
        {
            eResult = SUCCESSED,
            entryMode = E_INDUN_ENTRY_MODE.TOWER_SINGLE,
            entryNode = Dungeons.NodeOf(character, floor),
            clientHostEntryInfo = hosts.Invite(player, hosts.Open(Tables.Find<SceneData>(floor.RefMapIndex)!, run), run.Start),
        });
        // Names the same ticket and count as were charged above; change both together.
        Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, floor.TicketCountPerEnter, (int)E_TICKET_TYPE.TOWER_SINGLE)] });
    }
}

/// <summary>One player on one floor. The waves begin when his client has counted down.</summary>
internal sealed class TowerRun(IndunRuleData floor) : TimedRun
{
    protected override TimeSpan? TimeLimit => TimeSpan.FromSeconds(floor.ClearTimeMax);

    public override void OnEntered(PlayerActor actor) => actor.Send(new SC_FieldInfo { state = FIELD_STATE.TOWER_SINGLE_NORMAL });

    protected override void OnEnded(RunEnd end)
    {
        // Loops over a copy, so the host's player list may change meanwhile.
        foreach (var actor in Host.Players.ToList())
        {
            var towers = World.Get<Towers>();
            // Only a cleared floor goes through Clear; any other end leaves record and rewards
            // untouched.
            var result = end == RunEnd.Cleared ? towers.Clear(actor.Character, floor) : World.Get<Dungeons>().ResultOf(actor.Character, floor, E_INDUN_ENTRY_MODE.TOWER_SINGLE);
            (result.elapsedSec, result.sumOfDamages) = ((uint)Elapsed.TotalSeconds, FiguresOf(actor.Character).Dealt);
            result.towerResult = end switch
            {
                RunEnd.Cleared => TowerResult.CLEARED,
                RunEnd.TimeOut => TowerResult.FAILED_TIME_OUT,
                RunEnd.GivenUp => TowerResult.FAILED_ABORT,
                _ => TowerResult.FAILED_ALL_DIE,
            };
            actor.Send(result);
        }
    }
}
