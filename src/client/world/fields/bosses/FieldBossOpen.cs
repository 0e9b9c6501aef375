/*
 * Follows one opening of the field bosses from Close through Alarm to Open and back to Close. Init
 * stores the schedule and derives the alarm and reminder times; UpdateState, called repeatedly,
 * compares them with the server's clock. TryOpenBy can open it from the sight of a boss instead.
 * Changes made through SetState reach the listeners of OnStateChanged.
 */
using Keys = ClientConfigData.Keys.FieldBoss;

/// <summary>The next or present hour of the field bosses. Each realm has one, and fights that of the other.</summary>
public sealed class FieldBossOpen
{
    public enum FieldBossOpenState
    {
        Close = 0,
        Alarm = 1,
        Open = 2,
    }

    public DateTime OpenTime { get; private set; } = UtilCode.UTC_BASE_TIME;
    /// <summary>
    /// DateTime.MinValue until Init, so an earlier UpdateState finds the closing time passed and
    /// stays at Close.
    /// </summary>
    public DateTime CloseTime { get; private set; }
    public int FieldID { get; private set; }
    public int HollinRuleIndex { get; private set; }
    public int HollinFieldBossID { get; private set; }
    public int TarskRuleIndex { get; private set; }
    public int TarskFieldBossID { get; private set; }
    public DateTime OpenAlarmTime { get; private set; }
    public DateTime OpenLocalPushTime { get; private set; }

    /// <summary>Before this, nothing can be due.</summary>
    public DateTime CheckStartTime { get; private set; }
    public bool IsLocalPushRegistered { get; private set; }
    public FieldBossOpenState State { get; private set; }
    public XAction<FieldBossOpenState> OnStateChanged { get; } = new();

    /// <summary>What the player has earned so far.</summary>
    public FieldBossRewardGrade RewardGrade { get; set; }

    public bool HasAchievedRewardGrade => IsAchieved(RewardGrade);
    public bool IsClose => State == FieldBossOpenState.Close;
    public bool IsAlarm => State == FieldBossOpenState.Alarm;
    public bool IsOpen => State == FieldBossOpenState.Open;

    /// <summary>
    /// For a TARSK player this is HollinRuleIndex, and the other way round; without a realm it is
    /// 0.
    /// </summary>
    public int HostileFieldBossRuleIndex => GetFieldBossRuleIndex(GetOpponentRealm(GetUserRealm()));
    public int HostileFieldBossID => GetFieldBossID(GetOpponentRealm(GetUserRealm()));

    /// <summary>The boss that the opponents fight.</summary>
    public int OpponentFieldBossID => GetFieldBossID(GetUserRealm());

    internal static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: false);

    /// <summary>
    /// Relies on the enum numbering the earned grades without a gap from C up to S.
    /// </summary>
    public static bool IsAchieved(FieldBossRewardGrade grade) => grade is >= FieldBossRewardGrade.C and <= FieldBossRewardGrade.S;

    public static E_REALM GetUserRealm() => (E_REALM)(UserDataStorage.AccountInfo.Value?.SelectedRealm?.Index ?? 0);

    public static E_REALM GetOpponentRealm(E_REALM realm) => realm switch
    {
        E_REALM.TARSK => E_REALM.HOLLIN,
        E_REALM.HOLLIN => E_REALM.TARSK,
        _ => E_REALM.NONE,
    };

    /// <summary>
    /// Static, so it leaves IsLocalPushRegistered alone: an instance that has registered does not
    /// do so again until Init brings a new opening.
    /// </summary>
    public static void UnregisterLocalPush() => LumoxAccount.Instance.cancelLocalPush(Config(Keys.LocalPushNotificationID));

    /// <returns>Whether it is a new opening. The same one again keeps its state and the player's grade.</returns>
    public bool Init(DateTime openTime, DateTime closeTime, int fieldID, int hollinRuleIndex, int tarskRuleIndex)
    {
        // Must be compared before the next line overwrites OpenTime. The opening time alone
        // decides; a changed field or boss does not make it new.
        var isNew = OpenTime != openTime;
        (OpenTime, CloseTime, FieldID, HollinRuleIndex, TarskRuleIndex) = (openTime, closeTime, fieldID, hollinRuleIndex, tarskRuleIndex);
        // With an opening at 20:00, an alarm time of 10 and a push time of 30, the alarm is due at
        // 19:50, the reminder at 19:30, and checks start at 19:29:59.
        OpenAlarmTime = openTime.AddMinutes(-Config(Keys.LocalAlarmTime));
        OpenLocalPushTime = openTime.AddMinutes(-Config(Keys.LocalPushTime));
        CheckStartTime = (OpenAlarmTime < OpenLocalPushTime ? OpenAlarmTime : OpenLocalPushTime).AddSeconds(-1);
        (HollinFieldBossID, TarskFieldBossID) = (BossOf(hollinRuleIndex), BossOf(tarskRuleIndex));
        // Sets State directly, so listeners are not told of this reset, just of what UpdateState
        // makes of it.
        if (isNew)
            (IsLocalPushRegistered, State, RewardGrade) = (false, FieldBossOpenState.Close, FieldBossRewardGrade.NONE);
        // Forced for a new opening, so that the reminder is registered at once, however far off
        // the opening is.
        UpdateState(isNew);
        return isNew;
    }

    public void UpdateState(bool forceUpdate)
    {
        var now = Now;
        if (!forceUpdate && now < CheckStartTime)
            return;

        // The end is tested first and both limits are inclusive: at OpenTime exactly it opens, at
        // CloseTime exactly it is closed.
        if (now >= CloseTime)
        {
            SetState(FieldBossOpenState.Close);
        }
        else if (now >= OpenTime)
        {
            SetState(FieldBossOpenState.Open);
        }
        else if (IsClose)
        {
            // Once the reminder's moment has passed, none is registered; the alarm below can still
            // be raised in the same pass.
            if (now < OpenLocalPushTime)
                RegisterLocalPush();
            if (now >= OpenAlarmTime)
                SetState(FieldBossOpenState.Alarm);
        }
    }

    public void SetRewardGrade(FieldBossRewardGrade grade) => RewardGrade = grade;

    /// <summary>A boss that is there counts for more than the clock.</summary>
    public void TryOpenBy(FieldBossActorInfo fieldBossActorInfo)
    {
        // If this opens it before OpenTime, UpdateState leaves it open, since before that time it
        // acts only on Close. CloseTime still ends it.
        if (IsValidFieldBossIndex(fieldBossActorInfo.mobIndex))
            SetState(FieldBossOpenState.Open);
    }

    public bool IsValidFieldBossIndex(int fieldBossIndex) => fieldBossIndex == HollinFieldBossID || fieldBossIndex == TarskFieldBossID;

    public int GetFieldBossRuleIndex(E_REALM realm) => realm == E_REALM.TARSK ? TarskRuleIndex : realm == E_REALM.HOLLIN ? HollinRuleIndex : 0;

    public int GetFieldBossID(E_REALM realm) => realm == E_REALM.TARSK ? TarskFieldBossID : realm == E_REALM.HOLLIN ? HollinFieldBossID : 0;

    /// <summary>
    /// If several zones hold the boss, the first counts; if none does, the result is null.
    /// </summary>
    public Zone? FindFieldBossZone(int fieldBossID) => ZoneManager.instance.GetZonesByMonsterIndex(fieldBossID) is [var zone, ..] ? zone : null;

    public Zone? FindHostileFieldBossZone() => FindFieldBossZone(HostileFieldBossID);

    /// <summary>
    /// Crosswise on purpose: HOLLIN players fight the boss of TARSK.
    /// </summary>
    public Zone? FindHollinHostileFieldBossZone() => FindFieldBossZone(TarskFieldBossID);

    public Zone? FindTarskHostileFieldBossZone() => FindFieldBossZone(HollinFieldBossID);

    /// <summary>Has the system remind the player, also while the game is not running.</summary>
    public void RegisterLocalPush()
    {
        if (IsLocalPushRegistered)
            return;

        // The reminder has one fixed id, so one left from an earlier opening is cancelled before
        // the new one goes out.
        UnregisterLocalPush();
        var message = TextDataTable.instance.GetTextFormat(TextEnum.FIELD_BOSS_PUSH_MESSAGE, Config(Keys.LocalPushTime));
        LumoxAccount.Instance.dispatchLocalPush(new(
            Config(Keys.LocalPushNotificationID), message, "", PlatformZelqo.ToLumoxNotificationTime(OpenLocalPushTime), LumoxAccount.LOCAL_PUSH_TYPE_ON));
        // Set last, so if the dispatch throws, a later call tries again.
        IsLocalPushRegistered = true;
    }

    private static int Config(string key) => ClientConfigDataTable.instance.FindIntValue(key, 0);

    /// <summary>
    /// A rule that is not in the table gives boss 0.
    /// </summary>
    private static int BossOf(int ruleIndex) => FieldBossRuleDataTable.instance.GetItemFromPool(ruleIndex)?.BossIndex ?? 0;

    private void SetState(FieldBossOpenState state)
    {
        // UpdateState asks for the same state again and again, and listeners should hear of real
        // changes alone.
        if (State == state)
            return;

        // Stored before the listeners run, so they already read the new State.
        State = state;
        OnStateChanged.DoEach(state);
    }
}

/// <summary>From when on the player may call for help against a field boss again.</summary>
public sealed class FieldBossSupportInfo
{
    /// <summary>
    /// DateTime.MinValue until it is set, which is earlier than any real moment.
    /// </summary>
    public DateTime m_supportAvaliableDate;
}
