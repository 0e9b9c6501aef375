/*
 * Tells a player how far he has come in the dungeons, and hands out the rewards for gathered
 * stars. Stars are counted per StarGroup in the character's DungeonLog: either by dungeon type and
 * difficulty, or by event group. FindEarned compares a group's counter with the reward rows;
 * SendCounters uses it to flag waiting rewards, and Claim uses it to pay the lowest one and move
 * the receipt up.
 */
namespace Server;

// The counters that the lists show, and the rewards for gathered stars.
internal sealed partial class Dungeons
{
    private void SendCounters(Player player)
    {
        var character = player.Character;
        // Several reward rows can belong to one group, so the groups are made distinct before each
        // is searched for a reward that waits.
        var waiting = Tables.Rows<IndunAccrueRewardData>().Select(StarGroup.Of).Distinct().Where(group => FindEarned(character, group) is not null).ToList();
        player.Send(Describe(character));
        player.Send(new SC_IndunAccrueRewardStatus
        {
            eResult = E_RESULT.SUCCESSED,
            charNo = character.Number,
            isHaveReward = waiting.Exists(group => group.Type == E_DUNGEON_TYPE.NORMAL),
            isHaveEliteReward = waiting.Exists(group => group is { Type: E_DUNGEON_TYPE.ELITE, IsEvent: false }),
            isHaveEventReward = waiting.Exists(group => group.IsEvent),
        });
    }

    private SC_IndunInfo Describe(Character character)
    {
        var nodes = Tables.Rows<IndunRuleData>().Where(rule => rule.IsAvailableOnRealm(character.Realm)).Select(rule => NodeOf(character, rule)).ToArray();
        return new()
        {
            result = E_RESULT.SUCCESSED,
            accrueRewardCounter = ByDifficulty(E_DUNGEON_TYPE.NORMAL),
            eliteAccrueRewardCounter = ByDifficulty(E_DUNGEON_TYPE.ELITE),
            eventAccrueRewardCounter = [.. Tables.Rows<EventDungeonDisplayData>().Select(group => CounterOf(character, StarGroup.OfEvent(group.EventGroupIndex)))],
            numOfNodes = nodes.Length,
            nodes = nodes,
        };

        // Range takes a start and a count, so this runs from 1 to NUM_OF_DIFFICULTIES inclusive,
        // and difficulty 1 lands at index 0.
        AccrueRewardCounter[] ByDifficulty(E_DUNGEON_TYPE type) =>
            [.. Enumerable.Range(1, (int)E_DIFFICULTY.NUM_OF_DIFFICULTIES).Select(difficulty => CounterOf(character, new(type, difficulty)))];
    }

    public IndunEntryNode NodeOf(Character character, IndunRuleData rule)
    {
        // A dungeon without a record is shown from a blank one that is not put into the log.
        var record = character.State<DungeonLog>().Records.GetValueOrDefault(rule.RefMapIndex) ?? new();
        // A ClearCountLimit of 3 is sent as 3. A limit of 0 means that entries are not limited,
        // and goes out as short.MaxValue.
        return new()
        {
            dungeonIndex = rule.RefMapIndex,
            isCleared = record.IsCleared,
            maxStars = (short)record.BestStars,
            enteredCount = (short)EntriesOf(rule, record),
            maxEnterableCount = rule.ClearCountLimit > 0 ? (short)rule.ClearCountLimit : short.MaxValue,
        };
    }

    /// <summary>
    /// An event row takes precedence over type and difficulty, so stars from an event dungeon count
    /// for its event group alone.
    /// </summary>
    private StarGroup GroupOf(IndunRuleData rule) =>
        Tables.Find<EventDungeonRuleData>(rule.RefMapIndex) is { } offer ? StarGroup.OfEvent(offer.EventGroupIndex) : new((E_DUNGEON_TYPE)rule.IndunType, rule.Difficulty);

    private static AccrueRewardCounter CounterOf(Character character, StarGroup group)
    {
        var stars = character.State<DungeonLog>().StarsOf(group);
        return new() { sumOfStars = stars.Gathered, receipt = stars.Rewarded, groupIndex = group.EventGroup };
    }

    /// <summary>The lowest reward that is reached and not yet claimed.</summary>
    private IndunAccrueRewardData? FindEarned(Character character, StarGroup group) => Tables.Rows<IndunAccrueRewardData>()
        .Where(row => StarGroup.Of(row) == group && CounterOf(character, group) is var stars && row.StarCount > stars.receipt && row.StarCount <= stars.sumOfStars)
        .MinBy(row => row.StarCount);

    private void Claim(Player player, CS_IndunAccrueRewardGet request)
    {
        var (character, group) = (player.Character, request.isEvent ? StarGroup.OfEvent(request.groupIndex) : new(request.dungeonType, (int)request.difficulty));
        // With rows at 10, 20 and 30 stars, 25 gathered and nothing claimed, the first request
        // gets row 10, the second row 20, and the third is refused.
        if (FindEarned(character, group) is not { } reward)
        {
            player.Refuse<SC_IndunAccrueRewardGet>(E_RESULT.FAILED_NOT_EXIST);
            return;
        }

        // Set before the reply is built, because CounterOf reads it there as the new receipt.
        character.State<DungeonLog>().StarsOf(group).Rewarded = reward.StarCount;
        player.Send(new SC_IndunAccrueRewardGet
        {
            result = E_RESULT.SUCCESSED,
            dungeonType = group.Type,
            difficulty = (E_DIFFICULTY)group.Difficulty,
            isEvent = group.IsEvent,
            groupIndex = group.EventGroup,
            accrueRewardCounter = CounterOf(character, group),
            resultReward = World.Grant(character, E_REWARD_WHY.INDUN_ACCURE, Reward.Of(reward.RewardType, reward.RewardAmount, reward.RewardRefIndex)),
        });
    }
}
