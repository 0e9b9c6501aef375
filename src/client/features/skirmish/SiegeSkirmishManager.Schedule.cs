using static E_SIEGE_SKIRMISH_CONTENTS_TYPE;

// The hours of the skirmish, and what the fields are told of them.
public sealed partial class SiegeSkirmishManager
{
    /// <summary>Who comes later into the count-down sees it without the message.</summary>
    private const float SecondsToTell = 10;

    private E_SIEGE_SKIRMISH_CONTENTS_TYPE m_ContentsTypeOld = NONE;
    private DateTime m_ExpiredTime;
    private bool m_isLoggedIn;

    /// <summary>Each message is told once an opening.</summary>
    private bool m_UsePreOpenAlarm = true, m_UserOpenAlram = true;

    /// <summary>Raised when the skirmish opens and closes.</summary>
    public Action<E_SIEGE_SKIRMISH_CONTENTS_TYPE>? OnContentsType;

    public E_SIEGE_SKIRMISH_CONTENTS_TYPE ContentsType { get; private set; } = NONE;

    /// <summary>The opening that is now or comes next; the last when all are over.</summary>
    public SiegeSkirmishTimeTableData? SiegeSkirmishTime { get; private set; }

    /// <summary>Below 0 once it has opened.</summary>
    public double OpenRemainSec => SiegeSkirmishTime is { } opening ? (opening.TimeOpen - Now).TotalSeconds : 0;

    private static DateTime Now => NetworkManager.ServerNow;

    private static bool IsLocked => UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SIEGE_SKIRMISH, 0, 0);

    private SiegeSkirmishRuleData? NextRule => SiegeSkirmishRuleDataTable.instance.Get(SiegeSkirmishTime?.RuleIndex ?? 0);

    public void UpdateSiegeSkirmishTime()
    {
        var now = Now;
        (ContentsType, SiegeSkirmishTime) = (NONE, null);
        foreach (var opening in SiegeSkirmishTimeTableDataTable.instance.GetAll())
        {
            SiegeSkirmishTime = opening;
            ContentsType = opening.TimeClose <= now ? END : opening.TimeOpen <= now ? SIEGE_SKIRMISH : WAIT;
            if (ContentsType != END)
                break;
        }
        m_ExpiredTime = ContentsType == WAIT ? SiegeSkirmishTime!.TimeOpen : SiegeSkirmishTime?.TimeClose ?? default;

        // Who is in a skirmish fights it to its end under the rule that it began with.
        if (!m_isJoined && NextRule is { } rule)
            SelectRuleData = rule;
        if (ContentsType == m_ContentsTypeOld)
            return;

        m_ContentsTypeOld = ContentsType;
        m_UsePreOpenAlarm = true;
        m_UserOpenAlram |= ContentsType != SIEGE_SKIRMISH;
        IndicatorManager.CastleWarIndicatorInformation.UpdateIndicator();
        UserDataStorage.CastleWarInfo.NotifyValueChange(ParameterType.None);
        OnContentsType?.Invoke(ContentsType);
    }

    /// <summary>The count-down in the field keeps away from infiltrations and conflicts. It begins with a message.</summary>
    public bool IsShowRemainOpenTime()
    {
        var untilOpen = OpenRemainSec;
        if (untilOpen <= 0 || IsLocked || !SceneManager.instance.IsFieldScene() || NextRule is not { } rule || untilOpen > rule.PreOpenAlarmTimeSec)
            return false;

        if (m_UsePreOpenAlarm && untilOpen > rule.PreOpenAlarmTimeSec - SecondsToTell)
        {
            m_UsePreOpenAlarm = false;
            Tell(rule.PreOpenAlarmIndex);
        }
        return QuestManager.instance.CurInfiltrationQuest is null && ConflictManager.instance.CurrentConflictStateType != E_CONFLICT_EVENT_STATE.IN_PROGRESS;
    }

    /// <summary>Tells once that the skirmish is open.</summary>
    public void OpenAlram()
    {
        if (ContentsType != SIEGE_SKIRMISH || !m_UserOpenAlram)
            return;
        m_UserOpenAlram = false;
        if (!IsLocked && NextRule is { } rule)
            Tell(rule.OpenAlarmDisplayIndex);
    }

    protected override void WhenStarted()
    {
        PlayerLoginLogoutManager.instance.OnPlayerLogin += OnPlayerLogin;
        Every(1, 1, UpdateTime);
    }

    protected override void WhenDestroyed() => PlayerLoginLogoutManager.instance.OnPlayerLogin -= OnPlayerLogin;

    private static void Tell(int text) => ContestNews.Tell(TextDataTable.instance.GetText(text));

    private void OnPlayerLogin(CharacterObjectData playerCharacterObjectData)
    {
        m_isLoggedIn = true;
        UpdateSiegeSkirmishTime();
    }

    /// <summary>Before the first login there is neither a server's clock nor a table.</summary>
    private void UpdateTime()
    {
        if (m_isLoggedIn && ContentsType is WAIT or SIEGE_SKIRMISH && m_ExpiredTime <= Now)
            UpdateSiegeSkirmishTime();
    }
}
