/*
 * Lights the dungeon's indicator when the player has a ticket or an unclaimed weekly ranking
 * reward. At login it subscribes to the things that can change this, namely completed quests,
 * ranking rewards, account data and the character's level, and each of them runs the same check
 * again. The subscriptions belong to WhileLoggedIn.
 */
using Engine;

/// <summary>The red dot of the genocide dungeons: there is a ticket, or a reward of the weekly ranking waits.</summary>
public sealed class GenocideDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.GeoncideDungeon, E_CONTENT_TYPE.GENOCIDE_DUNGEON)
{
    private static bool HasTicket => DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.GENOCIDE_DUNGEON) > 0;

    public static bool HasWeekGenocideReward() => IndicatorManager.RankIndicatorInformation.HasReward(E_RANK_INDEX.WEEKLY_GENOCIDE_01_SCORE);

    /// <summary>
    /// Narrower than the indicator: tickets alone count, not the reward, and locked content gives
    /// false even with a ticket.
    /// </summary>
    public static bool IsGenocideDungeonAttention() => !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.GENOCIDE_DUNGEON, 0, 0) && HasTicket;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // Without a quest manager the other subscriptions still keep the state current.
        if (QuestManager.instance is var quests && quests.Exists())
            WhileLoggedIn.Add(quests.OnEventQuestComplete, _ => CheckIndicatorState());
        WhileLoggedIn.Add(IndicatorManager.RankIndicatorInformation.OnNeedToCheckHasReward, CheckIndicatorState);
        WhileLoggedIn.Listen(UserDataStorage.AccountInfo, (_, _) => CheckIndicatorState());
        WhileLoggedIn.Listen(characterObjectData.LevelChanged, (_, _) => CheckIndicatorState());
        // Sets the first state without waiting for any of the events.
        CheckIndicatorState();
    }

    private void CheckIndicatorState() => SetIndicatorState(HasTicket || HasWeekGenocideReward() ? IndicatorState.Attention : IndicatorState.No);
}
