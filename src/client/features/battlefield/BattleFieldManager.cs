/*
 * Sorts today's rows of the time table into those before, in and after their time for joining, and
 * answers from these lists whether the player may enter. A login builds the lists; from then on a
 * repeated update moves rows along as the server's clock passes their times, and builds them anew
 * when the weekday changes. Each move is told through the two OnChange events, to which
 * ListenForWayIn ties other code. The same update picks the next opening for the count-down, which
 * IsShowRemainOpenTime limits to quiet fields.
 */
using Engine;
using static BATTLEFIELD_CAN_JOIN_RESULT;

/// <summary>
/// The battlefields on the client: when they are open here, the way into one and out again, the player's own fight and the monsters
/// that are worth a walk in the other parts.
/// </summary>
public sealed partial class BattleFieldManager : SingletonBehaviour<BattleFieldManager>
{
    public const int MAX_LEVEL_LIMMIT = 999;

    /// <summary>
    /// Lies outside DayOfWeek, which runs from 0 to 6, so it matches no real day.
    /// </summary>
    private const int NoDay = -1;

    /// <summary>
    /// A row of today is in one list at a time. Rows are appended as they move, so the order is not
    /// that of the opening times.
    /// </summary>
    private readonly List<BattleFieldTimeTableData> m_BeforeBattleField = [], m_ProgressBattleField = [], m_AfterBattleField = [];
    private int m_todayofweek = NoDay;
    private DateTime? m_openDateTime;

    /// <summary>
    /// AFTER begins when entry ends, not when the fight does, so a row in it may still be running.
    /// </summary>
    public enum BATTLEFIELD_STATE
    {
        BEFORE = 0,
        PROGRESS = 1,
        AFTER = 2,
    }

    /// <summary>With the row of the time table that has begun.</summary>
    public Action<int>? OnChangeProgressBattlefield;

    /// <summary>With the row of the time table that lets nobody in any more.</summary>
    public Action<int>? OnChangeCloseBattlefield;

    /// <summary>The battlefield that is being joined or played.</summary>
    public BattleFieldRuleData? SelectRuleData { get; set; }

    /// <summary>
    /// The minutes before closing at which a row leaves PROGRESS. With 10, a battlefield that
    /// closes at 22:00 lets players in up to 21:50.
    /// </summary>
    public int BattleFieldJoinEndMarginMinute => ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.BattleFieldJoinEndMarginMinute, 0);

    /// <summary>Until the next opening that is worth a notice; 0 for none.</summary>
    public double OpenRemainSec => m_openDateTime is { } opens ? (opens - Now).TotalSeconds : 0;

    private static DateTime Now => NetworkManager.ServerNow;

    private static bool IsLocked => UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.BATTLE_FIELD, 0, 0);

    /// <summary>
    /// Judges the lock, the rule and the level, but not the time. The limit itself is refused: with
    /// a LevelLimit of 60, level 59 passes and level 60 gets LEVEL. Without a selected character
    /// the level is not checked.
    /// </summary>
    public BATTLEFIELD_CAN_JOIN_RESULT CanJoinBattleField(int battleFieldRuleIndex)
    {
        if (IsLocked || BattleFieldRuleDataTable.instance.Get(battleFieldRuleIndex) is not { } rule)
            return CONTENT_LIMMIT;
        return CharacterManager.instance.GetSelectedCharacterObjectData() is { } character && character.Level >= rule.LevelLimit ? LEVEL : SUCCESS;
    }

    /// <summary>
    /// The player is judged before the clock, so a locked one hears CONTENT_LIMMIT even when the
    /// battlefield is shut.
    /// </summary>
    public BATTLEFIELD_CAN_JOIN_RESULT CanJoinProgressBattleField(int battleFieldRuleIndex)
    {
        if (CanJoinBattleField(battleFieldRuleIndex) is not SUCCESS and var refusal)
            return refusal;
        if (GetBattleFieldTimeData(BATTLEFIELD_STATE.PROGRESS, battleFieldRuleIndex) is not null)
            return SUCCESS;
        // The one that is still fought comes before the next.
        if (m_AfterBattleField.Exists(row => row.battleFieldRuleIndex == battleFieldRuleIndex && row.OpenDate <= Now && Now <= row.CloseDate))
            return CLOSING_TIME_NEAR;
        // Once the closing time has passed, a later row of the same rule gives BEFORE_START;
        // without one it is CLOSED.
        return GetBattleFieldTimeData(BATTLEFIELD_STATE.BEFORE, battleFieldRuleIndex) is not null ? BEFORE_START : CLOSED;
    }

    public bool CanJoinAnyProgressBattleField() => m_ProgressBattleField.Exists(row => CanJoinProgressBattleField(row.battleFieldRuleIndex) == SUCCESS);

    /// <summary>The earliest of today's openings in that state.</summary>
    public BattleFieldTimeTableData? GetBattleFieldTimeData(BATTLEFIELD_STATE state, int battlefieldRuleIdx)
    {
        BattleFieldTimeTableData? first = null;
        // The lists are unsorted, so the whole list is searched. Comparing Begin is enough, as the
        // rows belong to the same day.
        foreach (var row in ListOf(state))
        {
            if (row.battleFieldRuleIndex == battlefieldRuleIdx && (first is null || row.Begin < first.Begin))
                first = row;
        }
        return first;
    }

    /// <summary>The count-down in the field keeps away from quests and conflicts.</summary>
    public bool IsShowRemainOpenTime() => SceneManager.instance.GetSceneType() == SceneData.SceneType.Field && OpenRemainSec > 0
        && !SceneManager.instance.IsInfiltration && ConflictManager.instance.CurrentConflictStateType != E_CONFLICT_EVENT_STATE.IN_PROGRESS;

    /// <summary>The listener hears of all that may let the player into a battlefield, or keep him out.</summary>
    public static void ListenForWayIn(Subscriptions subscriptions, Action listener)
    {
        if (instance is var fields && fields.Exists())
        {
            subscriptions.Add(() => fields.OnChangeProgressBattlefield += OnChanged, () => fields.OnChangeProgressBattlefield -= OnChanged);
            subscriptions.Add(() => fields.OnChangeCloseBattlefield += OnChanged, () => fields.OnChangeCloseBattlefield -= OnChanged);
        }
        if (QuestManager.instance is var quests && quests.Exists())
            subscriptions.Add(quests.OnEventQuestComplete, _ => listener());
        // Tied to the character selected at this moment, so another character needs a new call.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            subscriptions.Listen(character.LevelChanged, (_, _) => listener());

        void OnChanged(int row) => listener();
    }

    public void ShowBattlefieldHelpMsg() =>
        UI_BMessageBox_Help.Show(TextEnum.BattleFieldManager_13010063.Text(), TextEnum.BattleFieldManager_13010064.Text(), Align.Left, useSign: true);

    protected override void WhenStarted()
    {
        PlayerLoginLogoutManager.instance.OnPlayerLogin += OnPlayerLogin;
        // The update runs from the start, but returns at once until a login has set the day.
        Every(0, 1, UpdateBattleField);
    }

    protected override void WhenDestroyed() => PlayerLoginLogoutManager.instance.OnPlayerLogin -= OnPlayerLogin;

    private void OnPlayerLogin(CharacterObjectData character) => InitTimeSchedule();

    private List<BattleFieldTimeTableData> ListOf(BATTLEFIELD_STATE state) => state switch
    {
        BATTLEFIELD_STATE.BEFORE => m_BeforeBattleField,
        BATTLEFIELD_STATE.PROGRESS => m_ProgressBattleField,
        _ => m_AfterBattleField,
    };

    private void UpdateBattleField()
    {
        // Before the first login there is neither a server's clock nor a table.
        if (m_todayofweek == NoDay)
            return;
        // OpenDate and CloseDate take today's date, so after midnight yesterday's rows would look
        // as if they were still to open. A new weekday therefore rebuilds the lists.
        if ((int)Now.DayOfWeek == m_todayofweek)
            UpdateBattleFieldTimeSchedule();
        else
            InitTimeSchedule();
        CountDownState();
        TellWhenAllWait();
        CalcOpenRemainTime();
    }

    private void InitTimeSchedule()
    {
        m_openDateTime = null;
        m_BeforeBattleField.Clear();
        m_ProgressBattleField.Clear();
        m_AfterBattleField.Clear();
        m_todayofweek = (int)Now.DayOfWeek;
        foreach (var row in BattleFieldTimeTableDataTable.instance.GetAll().Where(static row => row.IsSameDayOfWeek(Now.DayOfWeek)))
        {
            // A row that is already open also starts in BEFORE, so that the call at the end moves
            // and announces it like any other. At 21:30 a row from 20:00 to 22:00 goes on to
            // PROGRESS at once.
            if (Now <= row.CloseDate)
            {
                m_BeforeBattleField.Add(row);
                continue;
            }
            m_AfterBattleField.Add(row);
            OnChangeCloseBattlefield?.Invoke(row.Index);
        }
        UpdateBattleFieldTimeSchedule();
    }

    private void UpdateBattleFieldTimeSchedule()
    {
        // Openings are moved before closings, so a row first met in its last minutes passes
        // through both lists in one call and ends in AFTER, with both events raised.
        Move(m_BeforeBattleField, m_ProgressBattleField, Now, static (row, now) => row.OpenDate <= now, OnChangeProgressBattlefield);
        Move(m_ProgressBattleField, m_AfterBattleField, Now.AddMinutes(BattleFieldJoinEndMarginMinute), static (row, last) => last > row.CloseDate, OnChangeCloseBattlefield);

        static void Move(List<BattleFieldTimeTableData> from, List<BattleFieldTimeTableData> to, DateTime time, Func<BattleFieldTimeTableData, DateTime, bool> isDue, Action<int>? tell)
        {
            // Runs backwards, so that RemoveAt shifts only rows already looked at.
            for (var i = from.Count - 1; i >= 0; i--)
            {
                var row = from[i];
                if (!isDue(row, time))
                    continue;
                from.RemoveAt(i);
                to.Add(row);
                // Told after the move, so a listener that asks whether it can join sees the new
                // state.
                tell?.Invoke(row.Index);
            }
        }
    }

    private void CalcOpenRemainTime()
    {
        // Comparing null gives false, so only an opening that has passed is dropped, which makes
        // room for the next.
        if (m_openDateTime < Now)
            m_openDateTime = null;
        if (m_openDateTime is not null || IsLocked || SceneManager.instance.GetSceneType() != SceneData.SceneType.Field)
            return;

        // With a timer of 300 seconds, an opening at 20:00 is taken up from 19:55 on.
        var latest = Now.AddSeconds(ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.BattlefieldNoticeTimer, 0));
        foreach (var row in m_BeforeBattleField)
        {
            // The negated comparison also holds while m_openDateTime is null, so the first fitting
            // row is taken and later ones only replace it if they open earlier. Written as a plain
            // "less than", it would never accept the first.
            if (row.OpenDate <= latest && !(row.OpenDate >= m_openDateTime) && CanJoinBattleField(row.battleFieldRuleIndex) == SUCCESS)
                m_openDateTime = row.OpenDate;
        }
    }
}
