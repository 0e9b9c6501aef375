using Engine;

/// <summary>The holy war can be joined, or one of its dungeons entered.</summary>
public class HolyWarIndicatorInformation() : IndicatorInformation(IndicatorTarget.HolyWar, E_CONTENT_TYPE.HOLY_WAR)
{
    private readonly Subscriptions m_whileLoggedIn = new();

    private static HolyWarSchedule Schedule => ContentScheduleManager.instance.HolyWarSchedule;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        m_whileLoggedIn.Clear();
        var conflict = ConflictManager.instance;
        m_whileLoggedIn.Add(conflict.OnChangeProgressHolyWar, CheckIndicatorState);
        m_whileLoggedIn.Add(conflict.OnChangeDungeonInfo, CheckIndicatorState);
        if (QuestManager.instance is var quests && quests.Exists())
            m_whileLoggedIn.Add(QuestManager.instance.OnEventQuestComplete, _ => CheckIndicatorState());
        m_whileLoggedIn.Add(IndicatorManager.RankIndicatorInformation.OnNeedToCheckHasReward, CheckIndicatorState);
        m_whileLoggedIn.Listen(UserDataStorage.AccountInfo, (_, _) => CheckIndicatorState());
        m_whileLoggedIn.Listen(UserDataStorage.ConflictInfo, (_, _) => CheckIndicatorState());
        if (characterObjectData is not null)
            m_whileLoggedIn.Listen(characterObjectData.LevelChanged, (_, _) => CheckIndicatorState());
        m_whileLoggedIn.Bind(Schedule, _ => CheckIndicatorState());
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        m_whileLoggedIn.Clear();
    }

    public void CheckIndicatorState()
    {
        var (canJoin, canEnter) = (Schedule.CanEnterableTime && ConflictManager.instance.EntableHolyWar(), ConflictManager.instance.EntableDungeon());
        SetIndicatorState(canJoin || canEnter ? IndicatorState.Attention : IndicatorState.No);
    }
}
