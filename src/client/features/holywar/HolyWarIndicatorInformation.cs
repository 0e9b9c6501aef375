/*
 * Decides whether the holy war's indicator shows Attention or No. On login it ties one check to
 * several sources that can change the answer, among them conflict progress, dungeon info, quests,
 * rewards, stored data, level and the schedule. The check works out the state anew from the
 * managers each time, so nothing is remembered here and the order of the events does not matter.
 */
using Engine;

/// <summary>The holy war can be joined, or one of its dungeons entered.</summary>
public class HolyWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.HolyWar, E_CONTENT_TYPE.HOLY_WAR)
{
    private static HolyWarSchedule Schedule => ContentScheduleManager.instance.HolyWarSchedule;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        var conflict = ConflictManager.instance;
        WhileLoggedIn.Add(conflict.OnChangeProgressHolyWar, CheckIndicatorState);
        WhileLoggedIn.Add(conflict.OnChangeDungeonInfo, CheckIndicatorState);
        if (QuestManager.instance is var quests && quests.Exists())
            WhileLoggedIn.Add(QuestManager.instance.OnEventQuestComplete, _ => CheckIndicatorState());
        WhileLoggedIn.Add(IndicatorManager.RankIndicatorInformation.OnNeedToCheckHasReward, CheckIndicatorState);
        WhileLoggedIn.Listen(UserDataStorage.AccountInfo, (_, _) => CheckIndicatorState());
        WhileLoggedIn.Listen(UserDataStorage.ConflictInfo, (_, _) => CheckIndicatorState());
        if (characterObjectData is not null)
            WhileLoggedIn.Listen(characterObjectData.LevelChanged, (_, _) => CheckIndicatorState());
        WhileLoggedIn.Bind(Schedule, _ => CheckIndicatorState());
    }

    public void CheckIndicatorState()
    {
        // Joining needs both the open gate of the schedule and the consent of ConflictManager; a
        // dungeon that can be entered is enough by itself, whatever the hour.
        var (canJoin, canEnter) = (Schedule.CanEnterableTime && ConflictManager.instance.EntableHolyWar(), ConflictManager.instance.EntableDungeon());
        SetIndicatorState(canJoin || canEnter ? IndicatorState.Attention : IndicatorState.No);
    }
}
