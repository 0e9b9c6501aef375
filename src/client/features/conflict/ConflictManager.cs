using System.Numerics;
using Engine;
using static E_CONFLICT_EVENT_STATE;

/// <summary>
/// Follows the conflict on the player's map: the server says what state it is in, the <see cref="ConflictProcess"/> of its type
/// does what the state asks for, and whoever listens here hears of it.
/// </summary>
public sealed partial class ConflictManager : Singleton<ConflictManager>
{
    /// <summary>A holy war can be entered from then on, in seconds.</summary>
    public const float PRE_EVENT_TIME_BEFORE_CONFLICT_START = 600;
    public const float POPUP_EXPIRE_TIME_BEFORE_CONFLICT_START = 120;
    public const int RESPAWN_HALIDOM = 1001;
    public const float HOLYWAR_WAIT_MARGIN = 30;

    private ConflictProcess m_ConflictProcess = ConflictProcess.None;
    private List<Area>? m_PlayerEnteringAreas;
    private Area? m_RegisteredConflictAreaInServer;
    private bool m_hasFought, m_wasPlayedByHand;

    /// <summary>Where he hunted by himself when it began. There is nothing to hunt where it is fought.</summary>
    private Vector3? m_HuntingGround;

    public ConflictManager()
    {
        OnConflictStateChanaged.Add(static (type, state) => MapAnnounceTable.instance.OnConflictStateChanaged(type, state));

        // The gauges take the place of the offers.
        OnPlayerIsInConflictArea.Add(static isInside => FieldManager.instance.ShowEventMenu(!isInside));
    }

    /// <summary>What the fighters of each realm have done so far.</summary>
    public List<ConflictStat> TarskConflictStats { get; } = [];
    public List<ConflictStat> HollinConflictStats { get; } = [];

    /// <summary>The conflict that is followed; null when there is none on this map.</summary>
    public ConflictData? CurrentConflictData { get; private set; }
    public Area? CurrentConflictArea { get; private set; }

    /// <summary>The last that has ended on the player's map, perhaps before its time was up.</summary>
    public ConflictData? DecidedConflict { get; private set; }
    public E_FIELD_CONFLICT CurrentConflictType => m_ConflictProcess.ConflictType;
    public E_CONFLICT_EVENT_STATE CurrentConflictStateType => m_ConflictProcess.ConflictStateType;
    public float CurrentRemainSeconds => m_ConflictProcess.RemainSeconds;
    public E_REALM CurrentWinningRealm => m_ConflictProcess.WinRealm;
    public int CurrentConflictMapIndex => CurrentConflictData?.MapIndex ?? 0;
    public bool UseAutoConflictChase => m_ConflictProcess.UseAutoConflictChase;
    public Vector3? StepOntoGround => m_ConflictProcess.StepOntoGround;

    /// <summary>The player takes part. What he did before waits for the end, and with the winners for that of the boss.</summary>
    public bool IsPlayerEngaged => m_hasFought || UseAutoConflictChase;

    public XAction<E_FIELD_CONFLICT, E_CONFLICT_EVENT_STATE> OnConflictStateChanaged { get; } = new();
    public XAction<ConflictManager> OnConflictStatReceived { get; } = new();

    /// <summary>Whether the player stands where the conflict is, or will be, fought.</summary>
    public XAction<bool> OnPlayerIsInConflictArea { get; } = new();
    public XAction OnChangeProgressHolyWar { get; } = new();

    /// <summary>The seconds that the state of a holy war still lasts, on whichever map.</summary>
    public XAction<int> OnChangeNoti { get; } = new();
    public XAction OnChangeDungeonInfo { get; } = new();

    /// <summary>Automatic play leads him nowhere, and strikes whatever is near.</summary>
    private static bool IsHunting => UserDataStorage.BattleInfo.PlayType.Value != BattlePlayType.Manual && QuestManager.instance.UserTargetQuest is null
        && !FieldManager.instance.IsTracing && Player.Exists() && !Player.IsDie();

    private static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    public static AreaTypes ConflictTypeToAreaType(E_FIELD_CONFLICT type) => type switch
    {
        E_FIELD_CONFLICT.AREA_CONQUEST => AreaTypes.A_Conquest,
        E_FIELD_CONFLICT.BASE_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST2 or E_FIELD_CONFLICT.HOLY_WAR => AreaTypes.B_Conquest,
        _ => AreaTypes.None,
    };

    public static Color GetRankColor(int rank) => rank switch
    {
        1 => Color.FromRgb(0xFFE34B),
        2 => Color.FromRgb(0xABC7FF),
        3 => Color.FromRgb(0xEA9A5C),
        _ => Color.White,
    };

    public bool IsPlayerInConflictArea() =>
        (SceneManager.instance.IsHolyWarScene() || CurrentConflictStateType == IN_PROGRESS) && m_RegisteredConflictAreaInServer.Exists();

    /// <summary>He stands where the conflict is, or will be, fought.</summary>
    public bool IsPlayerAwaited => m_RegisteredConflictAreaInServer.Exists() && CurrentConflictStateType is PRE_EVENT or IN_PROGRESS;

    /// <summary>Nobody is called away from a conflict, nor to a field that is fought for or soon will be.</summary>
    public bool IsKeptBy(SceneData target) => IsPlayerInConflictArea() || ConflictDataTable.instance.IsAroundConflictTime(target.SceneID);

    public void OnRecvFromServer(SC_ConflictFieldNoti notice)
    {
        var before = (CurrentConflictType, CurrentConflictStateType);
        var row = ConflictDataTable.instance.Get(notice.conflictIndex);
        if (notice.eventState != NONE ? !Follow(notice, row) : !StopFollowing(notice, row))
            return;

        // The gauge that comes now may lead him there, and he fights by himself.
        if (CurrentConflictStateType == IN_PROGRESS && before.CurrentConflictStateType != IN_PROGRESS)
            (m_wasPlayedByHand, m_HuntingGround) = (UserDataStorage.BattleInfo is { WasPlayedByHand: true } or { PlayType.Value: BattlePlayType.Manual }, IsHunting ? Player!.Owner.Position : null);
        m_ConflictProcess.UpdateFromServer(notice);
        if (before != (CurrentConflictType, CurrentConflictStateType))
        {
            OnConflictStateChanaged.DoEach(CurrentConflictType, CurrentConflictStateType);
            CheckPlayerIsInConflictArea();
            TakePart();
            ReleasePlayer(hasJustEnded: before.CurrentConflictStateType == IN_PROGRESS);
        }
        if (CurrentConflictStateType is IN_PROGRESS or END_EVENT)
        {
            SetConflictStats(TarskConflictStats, notice.tarskStats);
            SetConflictStats(HollinConflictStats, notice.hollinStats);
            if (CurrentConflictStateType == END_EVENT && row?.Type == E_FIELD_CONFLICT.HOLY_WAR)
                HoldPlayer();
        }
        OnConflictStatReceived.DoEach(this);
    }

    public void OnRecvFromServer(SC_ConflictFieldJoinResult result) => m_ConflictProcess.UpdateFromServer(result);

    public void OnRecvFromServer(SC_ConflictFieldResult result) => m_ConflictProcess.UpdateFromServer(result);

    /// <param name="areas">In which the player stands.</param>
    public void UpdatePlayerArea(List<Area>? areas)
    {
        m_PlayerEnteringAreas = areas;
        CheckPlayerIsInConflictArea();
    }

    public void ReregisterPlayerConflictAreaToServer()
    {
        if (m_RegisteredConflictAreaInServer.Exists())
            ReportRegion(m_RegisteredConflictAreaInServer, E_REGION_ACTION.ENTER);
    }

    /// <summary>Does nothing for who is there, or on his way.</summary>
    public void LeadToFight()
    {
        if (CurrentConflictStateType == IN_PROGRESS && !IsPlayerInConflictArea() && !UseAutoConflictChase)
            m_ConflictProcess.StartAutoConflictChase(null);
    }

    public bool ResumeAutoConflictChase() => m_ConflictProcess.ResumeAutoConflictChase();

    public void StopAutoConflictChase() => m_ConflictProcess.StopAutoConflictChase();

    public void StopConflictChase() => m_ConflictProcess.StopConflictChase();

    /// <summary>A quest leads the player through it, or away from it.</summary>
    public void PassBy() => m_hasFought = false;

    public void OnPlayerDead() => m_ConflictProcess.OnPlayerDead();

    /// <inheritdoc cref="ConflictProcess.IsFoughtFor"/>
    public bool IsFoughtFor(int areaID) => m_ConflictProcess.IsFoughtFor(areaID);

    public bool UpdateProcess(E_FIELD_CONFLICT type)
    {
        if (type != CurrentConflictType || CurrentConflictType == E_FIELD_CONFLICT.NONE)
            ReplaceProcess(type);
        return CurrentConflictType != E_FIELD_CONFLICT.NONE;
    }

    public static void SetConflictStats(List<ConflictStat> list, ConflictStat[] array)
    {
        list.Clear();
        list.AddRange(array);
    }

    /// <summary>For a change of the scene. Listeners stay: some subscribe once, at the start of the game.</summary>
    public void Clear()
    {
        (CurrentConflictData, CurrentConflictArea, m_RegisteredConflictAreaInServer, m_PlayerEnteringAreas, m_hasFought) = (null, null, null, null, false);
        ReplaceProcess(E_FIELD_CONFLICT.NONE);
        TarskConflictStats.Clear();
        HollinConflictStats.Clear();
    }

    /// <summary>False for a notice that changes nothing on this map.</summary>
    private bool Follow(SC_ConflictFieldNoti notice, ConflictData? row)
    {
        if (row is null)
            return false;

        var scenes = SceneManager.instance;
        if (notice.eventState == PRE_EVENT && !scenes.IsTutorialIntroScene() && !scenes.IsMainLoginScene() && !scenes.IsCreateCharacterScene())
            UI_ConflictHelper.ShowNextConflictMap(row, notice.remainedSeconds);
        else if (notice.eventState == IN_PROGRESS)
            UI_ConflictHelper.Call(row, notice.remainedSeconds - row.MaxMinutes * 60);
        else if (notice.eventState == END_EVENT)
            UI_Conflict_Call.End(row);
        UpdateAlarm(notice);
        if (row.Type == E_FIELD_CONFLICT.HOLY_WAR)
            OnChangeNoti.DoEach(notice.remainedSeconds);
        else if (notice.eventState is END_EVENT or POST_PLAY_READY or POST_PLAY_TIME)
            DecidedConflict = row;
        else if (row == DecidedConflict)
            DecidedConflict = null;

        // The first conflict that is followed on a map stays until it has ended.
        if (scenes.CurrentScene?.SceneID != row.MapIndex || (row.Type != E_FIELD_CONFLICT.HOLY_WAR && CurrentConflictData is not null && CurrentConflictData != row))
            return false;

        CurrentConflictData = row;
        CurrentConflictArea = AreaManager.instance.GetArea(row.AreaIndex % SceneManager.SERVER_SCENEID_BASE_NUMBER);
        if (UpdateProcess(row.Type))
            m_ConflictProcess.UpdateState(notice.eventState, notice.remainedSeconds, notice.winRealm);
        return true;
    }

    /// <summary>The end of another conflict, wherever that was, does not end this one.</summary>
    private bool StopFollowing(SC_ConflictFieldNoti notice, ConflictData? row)
    {
        if (row is not null && CurrentConflictData is not null && row != CurrentConflictData)
            return false;

        (CurrentConflictData, CurrentConflictArea) = (null, null);
        ReplaceProcess(row?.Type ?? E_FIELD_CONFLICT.NONE);
        m_ConflictProcess.UpdateState(NONE, notice.remainedSeconds, notice.winRealm);
        return true;
    }

    private void ReplaceProcess(E_FIELD_CONFLICT type)
    {
        m_ConflictProcess.Dispose();
        m_ConflictProcess = ConflictProcess.Get(type);
        m_ConflictProcess.Init();
    }

    private void CheckPlayerIsInConflictArea()
    {
        if (!Player.Exists())
            return;

        var wasRegistered = m_RegisteredConflictAreaInServer.Exists();
        var isInside = CurrentConflictArea.Exists() && m_PlayerEnteringAreas?.Contains(CurrentConflictArea) == true;
        if (wasRegistered && !isInside)
        {
            ReportRegion(m_RegisteredConflictAreaInServer!, E_REGION_ACTION.EXIT);
            m_RegisteredConflictAreaInServer = null;
        }
        else if (!wasRegistered && isInside)
        {
            m_RegisteredConflictAreaInServer = CurrentConflictArea;
            ReportRegion(CurrentConflictArea!, E_REGION_ACTION.ENTER);
            TakePart();
        }

        if (IsPlayerAwaited != wasRegistered)
            OnPlayerIsInConflictArea.DoEach(IsPlayerAwaited);
    }

    /// <summary>Whom a quest leads only passes by, also when he steers there.</summary>
    private void TakePart() => m_hasFought |= CurrentConflictStateType == IN_PROGRESS && m_RegisteredConflictAreaInServer.Exists()
        && (UseAutoConflictChase || QuestManager.instance.UserTargetQuest is null);

    private void ReleasePlayer(bool hasJustEnded)
    {
        if (CurrentConflictStateType == IN_PROGRESS)
            return;

        if (m_hasFought)
            ReleaseFighter(hasJustEnded);
        // He has stopped on his way there, and stays where he is.
        else if (SceneManager.instance.IsInOwnField && UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            FieldManager.instance.ForgetPatrol();
        // Who played by hand does so again, but not in the midst of a revenge: that returns him at its own end.
        else if (hasJustEnded && !CharacterManager.instance.GetCharacterObject(UserDataStorage.RevengeInfo.Value.RevengeTargetCharacterNumber).Exists())
            SceneManager.instance.ReturnFromFight();

        // One that is only announced has called nobody yet: he may be at a field boss.
        if (CurrentConflictStateType is not (PRE_EVENT or PRE_EVENT_CANCELED))
            FieldManager.instance.GoOnWithPatrol();
    }

    /// <summary>How the winners meet the boss is theirs to choose until it is gone.</summary>
    private void ReleaseFighter(bool hasJustEnded)
    {
        var isOver = CurrentConflictStateType == NONE
            || CurrentConflictStateType is POST_PLAY_READY or POST_PLAY_TIME && UserDataStorage.AccountInfo.Value.SelectedRealm?.Index != (int)CurrentWinningRealm;
        if (m_wasPlayedByHand && (hasJustEnded || isOver))
            SceneManager.instance.ReturnToUsualPlayType();
        else if (hasJustEnded || isOver)
            SceneManager.instance.LeaveSkillsToPlayer();
        if (!isOver)
            return;

        m_hasFought = false;
        QuestManager.instance.GoOnWithUserTargetQuest();
        if (m_HuntingGround is { } ground && IsHunting && FieldManager.instance.StartTracePosition(ground, 0, TracingType.Position))
            UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Moving);
    }

    /// <summary>The player's bots go where he goes.</summary>
    private static void ReportRegion(Area area, E_REGION_ACTION action)
    {
        if (Player is var player && !player.Exists())
            return;

        var (number, areaID) = (player.CharacterData.CharacterNumber, area.AreaData.ID);
        PacketFlow.Send_CS_CharacterRegion(number, E_REGION_TYPE.EVENT_AREA, areaID, action);
        foreach (var bot in BotManager.instance.BotList)
        {
            if (bot.Exists() && bot.OwnerCharacterNumber == number)
                PacketFlow.Send_CS_BotRegion(number, bot.ActorID, E_REGION_TYPE.AREA, areaID, action);
        }
    }

    /// <summary>A holy war is over: all stand still until they leave, and nobody is in danger.</summary>
    private static void HoldPlayer()
    {
        InputManager.instance.Lock();
        UI_Exit_Popup.Withdraw();
        UIManager.instance.ScreenWarning.Unlock(ScreenWarningTypes.LowHeath);
        if (Player is var player && !player.Exists())
            return;

        player.LivingData.MoveLock.Lock(MoveLockType.Contest);
        player.LivingData.ActionLock.Lock(ActionLockType.Arena);
        CommandLock.StandStill();
    }
}
