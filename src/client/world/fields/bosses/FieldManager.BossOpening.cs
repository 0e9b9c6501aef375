/*
 * Runs the opening of the field bosses on the client, from the server's announcement to the result
 * screen. A message fills CurrentFieldBossOpen, and UpdateFieldBoss drives its state on; each
 * change comes back through OnFieldBossOpenStateChanged, which shows the alarm, prepares the zone
 * or winds up the fight. What cannot be done during a scene load is kept in flags that
 * OnFieldBossSceneLoaded works off. Navigation goes to the boss's actor or, while that is absent,
 * to its zone. The cut-scenes and the result are started by messages from the server.
 */
using System.Collections;
using Engine;
using OpenState = FieldBossOpen.FieldBossOpenState;

// The hour of the field bosses: its alarm, the way to the boss, its cut-scenes and its result.
public partial class FieldManager
{
    public enum FieldBossCutsceneTypes
    {
        Start = 0,
        TimeOver = 1,
        Victory = 2,
    }

    private DateTime m_InfiltrationDisableStartTime = UtilCode.UTC_BASE_TIME;
    /// <summary>
    /// Counted down in UpdateFieldBoss in unscaled time, so slowed or paused game time does not
    /// stretch it.
    /// </summary>
    private float m_RemainTimeOfPendingCheckFieldBossExists;
    /// <summary>
    /// The first and last flags wait for a scene load; the middle one says that a routine is
    /// already waiting for the player to be free to move.
    /// </summary>
    private bool m_StartNavigationToFieldBossOnSceneLoaded, m_StartNavigationFieldBossMoveLockPending, m_ShowFieldBossAlarmOnSceneLoaded;

    /// <summary>It outlasts scenes.</summary>
    public FieldBossOpen? CurrentFieldBossOpen { get; private set; }

    public bool IsFieldBossOpenState => CurrentFieldBossOpen is { IsOpen: true };
    /// <summary>
    /// Without an opening the left side is null and the comparison gives false.
    /// </summary>
    public bool IsPlayerStayInFieldBossOpenScene => CurrentFieldBossOpen?.FieldID == SceneManager.instance.GetLoadSceneID();

    /// <summary>The field of the bosses is open to the player: others hear nothing of them.</summary>
    public bool CanGoToFieldBoss => CurrentFieldBossOpen is { } opening && !SceneManager.instance.CheckLock(SceneDataTable.instance.Get(opening.FieldID));

    /// <summary>What the prize of a boss has come to, and what of it the bag had no room for. The boss's result tells of it next.</summary>
    public Reward[] Prize { get; set; } = [];

    /// <inheritdoc cref="Prize"/>
    public Reward[] PrizeInMail { get; set; } = [];

    /// <summary>The boss's actor may still be on its way from the server.</summary>
    public bool ShouldPendingCheckFieldBossExists { get; private set; }

    private bool IsFieldBossOpenHere => IsFieldBossOpenState && IsPlayerStayInFieldBossOpenScene;

    public void OnSC_FieldBossOpenData(SC_FieldBossOpenData packet)
    {
        // A time or map index of 0, fewer than three rules, or a time index that the table lacks
        // ends the present opening. The first rule is ignored, the second is Tarsk's and the third
        // Hollin's.
        if (packet is not { fieldBossTimeIndex: not 0, mapIndex: not 0, fieldBossRuleIndexArr: [_, var tarskRule, var hollinRule, ..] } ||
            FieldBossTimeDataTable.instance.Get((int)packet.fieldBossTimeIndex) is not { } time)
        {
            DeinitFieldBossOpen();
            return;
        }

        var openTime = UtilCode.EpochToDateTime(packet.openTimeLocal);
        // The message brings only the start; the length comes from the table. A row from 21:00 to
        // 21:30 adds 30 minutes to the time received. Hollin's rule goes first here, the reverse
        // of the order in the array.
        InitFieldBossOpen(openTime, openTime + time.GetCloseTimeSpan(), (int)packet.mapIndex, (int)hollinRule, (int)tarskRule);
    }

    public void InitFieldBossOpen(DateTime openTime, DateTime closeTime, int fieldID, int hollinRuleIndex, int tarskRuleIndex)
    {
        // One object serves successive openings, so the handler is added once. Only after
        // DeinitFieldBossOpen is a new one made.
        if (CurrentFieldBossOpen is not { } opening)
        {
            CurrentFieldBossOpen = opening = new();
            opening.OnStateChanged.Add(OnFieldBossOpenStateChanged);
        }

        // The next opening replaces this one without a word, and may come a moment before our clock has closed it.
        var wasOpen = opening.IsOpen;
        // Init has to run on every call, so it stands first in the condition. If the old opening
        // was still open and the new one is not, the Close handling is called by hand; otherwise
        // the fight of the last hour would not be wound up.
        if (opening.Init(openTime, closeTime, fieldID, hollinRuleIndex, tarskRuleIndex) && wasOpen && !opening.IsOpen)
            OnFieldBossOpenStateChanged(OpenState.Close);

        // With a value of 10 and an opening at 21:00, infiltration of this map is barred from
        // 20:50.
        m_InfiltrationDisableStartTime = openTime.AddMinutes(
            -CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.FieldBoss.ProhibitInfiltrationBeforeOpenMin, 10));
        if (!IsFieldBossOpenHere)
            return;

        MapObjectManager.instance.AddFieldBossMapObject(opening.HollinFieldBossID);
        MapObjectManager.instance.AddFieldBossMapObject(opening.TarskFieldBossID);
    }

    /// <summary>
    /// With the opening gone, IsFieldBossOpenState and CanGoToFieldBoss turn false and
    /// UpdateFieldBoss has no state left to drive.
    /// </summary>
    public void DeinitFieldBossOpen()
    {
        CurrentFieldBossOpen = null;
        FieldBossOpen.UnregisterLocalPush();
    }

    public void ShowFieldBossAlarm()
    {
        // The banner also opens when the bosses are already there, as may happen when the alarm
        // had to wait for a scene. A player for whom the field is locked gets none.
        if (CurrentFieldBossOpen is { IsClose: false } && CanGoToFieldBoss && UIManager.instance.FieldBossAppearAlarm is var banner && banner.Exists())
            banner.Open();
    }

    /// <summary>
    /// Calling it again starts the full wait anew.
    /// </summary>
    public void StartPendingCheckFieldBossExists()
    {
        ShouldPendingCheckFieldBossExists = true;
        m_RemainTimeOfPendingCheckFieldBossExists = ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.FieldBoss.ExistCheckPendingDuration, 10);
    }

    /// <summary>
    /// The bar runs without a gap from the lead time, through the opening moment itself, to the
    /// close. Other maps are not affected.
    /// </summary>
    public bool ShouldInfiltrationDisabled(int infiltrationMapIndex) => CurrentFieldBossOpen is { } opening && opening.FieldID == infiltrationMapIndex &&
        (opening.IsOpen || FieldBossOpen.Now >= m_InfiltrationDisableStartTime && FieldBossOpen.Now <= opening.OpenTime);

    public void StartNavigationToFieldBoss()
    {
        if (!IsFieldBossOpenState)
            return;
        if (!CanPlayerMove)
        {
            // Repeated calls while the player is held must not pile up routines, each of which
            // would start the navigation again.
            if (!m_StartNavigationFieldBossMoveLockPending)
                StartRoutine(NavigateToFieldBossWhenFree());
            return;
        }

        // The actor is preferred. If only the zone is known, OnFieldBossReplaced calls this method
        // again once the actor appears.
        if (m_FieldBoss.Exists())
            StartTracingFieldBoss(m_FieldBoss.Owner);
        else if (CurrentFieldBossOpen!.FindHostileFieldBossZone() is var zone && zone.Exists())
            StartTracingFieldBoss(zone);
    }

    /// <summary>
    /// A yes only sets a flag; the walk to the boss begins after the scene has loaded. A later no
    /// does not take back an earlier yes.
    /// </summary>
    public void AskToMoveFieldBossScene()
    {
        if (CurrentFieldBossOpen is not { FieldID: var fieldID })
            return;

        if (!CanGoToFieldBoss)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.FIELD_BOSS_NO_ADMITTANCE);
        else
            SceneManager.instance.AskToMoveSceneNoCheckSame(fieldID, isConfirmed => m_StartNavigationToFieldBossOnSceneLoaded |= isConfirmed);
    }

    /// <param name="onError">Gets the index for which there is no cut-scene.</param>
    public void PlayFieldBossCutscene(FieldBossCutsceneTypes type, Action<int>? onComplete, Action<int>? onError)
    {
        // Without an opening or a rule the index becomes 0 and is looked up like any other.
        var rule = CurrentFieldBossOpen is { } opening ? FieldBossRuleDataTable.instance.GetItemFromPool(opening.HostileFieldBossRuleIndex) : null;
        var index = rule is null ? 0 : type switch
        {
            FieldBossCutsceneTypes.Victory => rule.CutsceneVictoryIndex,
            FieldBossCutsceneTypes.TimeOver => rule.CutsceneTimeOverIndex,
            _ => rule.CutsceneStartIndex,
        };

        // A missing cut-scene is reported through onError, so a caller that must go on in either
        // case has to pass both callbacks.
        if (MovieSceneDataTable.instance.GetMovieSceneFromPool(index) is null)
            onError?.Invoke(index);
        else
            MovieSceneManager.instance.PlayMoveScene(index, MovieSceneManager.PlayMode.StopAndPlay, onComplete, null, ignoreCheckPlayed: true);
    }

    public void OnSC_FieldBossZoneStartEnterEvent(SC_FieldBossZoneStartEnterEvent packet)
    {
        // The same answer serves both outcomes, so the server hears from us even when there is no
        // cut-scene to play.
        PlayFieldBossCutscene(FieldBossCutsceneTypes.Start, Answer, Answer);

        // The number handed in is the cut-scene's and is ignored; the reply needs the zone from
        // the message.
        void Answer(int cutscene) => PacketFlow.CS_FieldBossZoneStopEnterEvent(packet.zoneIndex);
    }

    /// <summary>Only acknowledges the answer above.</summary>
    public void OnSC_FieldBossZoneStopEnterEvent(SC_FieldBossZoneStopEnterEvent packet) { }

    public void OnSC_FieldBossRewardGrade(SC_FieldBossRewardGrade packet)
    {
        if (CurrentFieldBossOpen is not { } opening || !CharacterManager.instance.Exists() || !CharacterManager.instance.Player.Exists())
            return;

        opening.SetRewardGrade(packet.grade);
        RefreshQuestPartyListRewardGrade();
    }

    public void OnSC_FieldBossPlayResult(SC_FieldBossPlayResult packet)
    {
        // Taken and emptied before the checks below. If the player is elsewhere and no result is
        // shown, the prize must not turn up in the result of a later boss.
        var (prize, inMail) = (Prize, PrizeInMail);
        Prize = PrizeInMail = [];
        if (!IsPlayerStayInFieldBossOpenScene || !SceneManager.instance.IsFieldScene())
            return;

        // The films tell of the bosses of the hour, and not of the one after a conflict.
        if (ConflictManager.instance.CurrentConflictStateType != E_CONFLICT_EVENT_STATE.POST_PLAY_TIME)
            PlayFieldBossCutscene(packet.isBossTimeOut ? FieldBossCutsceneTypes.TimeOver : FieldBossCutsceneTypes.Victory, _ => TryFallbackReviveCamp(), null);
        // The screen is queued with the local copies, as the properties are already empty when it
        // opens.
        GameApp.instance.OpeningQueue.AddResult(() => UI_BossReward.Show(screen => screen.UpdateView(packet, prize, inMail)));
        ReturnFromFieldBoss();
    }

    /// <summary>Who lies dead when the fight is over gets up at the camp.</summary>
    public void TryFallbackReviveCamp()
    {
        // The popup must be on screen, since the revival goes through it. A death outside the boss
        // party is left to the player.
        if (CharacterManager.instance.Player is var player && player.Exists() && player.IsDie() && player.DiedInFieldBossParty &&
            PacketFlow.TryGetScreen<UI_GameResult_Popup>(out var popup) && popup.Owner.Active)
        {
            popup.OnReviveCamp(manually: false);
        }
    }

    private IEnumerator NavigateToFieldBossWhenFree()
    {
        // Set before the first wait, so that a second call in the same frame already sees it.
        m_StartNavigationFieldBossMoveLockPending = true;
        while (!CanPlayerMove)
            yield return null;
        m_StartNavigationFieldBossMoveLockPending = false;
        // The opening may have ended during the wait; the method called checks that again.
        StartNavigationToFieldBoss();
    }

    /// <summary>Does what had to wait for the scene.</summary>
    private void OnFieldBossSceneLoaded(SceneData scene)
    {
        // Three cases: with the boss open here the wait begins; on the right map but too early the
        // navigation flag is kept until the opening; on another map it is dropped.
        if (IsFieldBossOpenHere)
            AwaitFieldBoss();
        else if (!IsPlayerStayInFieldBossOpenScene)
            m_StartNavigationToFieldBossOnSceneLoaded = false;
        // A load into a scene that is no field leaves the alarm flag set for the next one.
        if (!m_ShowFieldBossAlarmOnSceneLoaded || !scene.IsField())
            return;

        m_ShowFieldBossAlarmOnSceneLoaded = false;
        ShowFieldBossAlarm();
    }

    /// <summary>Who has come for it, or came early and waits, is led there.</summary>
    private void AwaitFieldBoss()
    {
        // Starts the grace time first. Without it UpdateFieldBossParticipation would take an actor
        // that has not yet arrived for a dead boss and send a player in the zone away.
        StartPendingCheckFieldBossExists();
        EnableFieldBossZoneEffects();
        if (m_StartNavigationToFieldBossOnSceneLoaded)
            StartNavigationToFieldBoss();
        m_StartNavigationToFieldBossOnSceneLoaded = false;
    }

    private void UpdateFieldBoss()
    {
        // Ends when the time is used up or the actor is there, whichever comes first. Ten seconds
        // with a frame of 0.5 leave 9.5, and the wait goes on.
        if (ShouldPendingCheckFieldBossExists)
            ShouldPendingCheckFieldBossExists = (m_RemainTimeOfPendingCheckFieldBossExists -= Clock.UnscaledDelta) > 0 && !m_FieldBoss.Exists();

        // May call OnFieldBossOpenStateChanged at once, so whether the bosses are open is asked
        // only afterwards.
        CurrentFieldBossOpen?.UpdateState(forceUpdate: false);
        if (IsFieldBossOpenState)
            UpdateFieldBossParticipation();
    }

    private void OnFieldBossOpenStateChanged(OpenState state)
    {
        var scenes = SceneManager.instance;
        switch (state)
        {
            case OpenState.Close:
                // Whoever takes part is sent back wherever he is; whoever is only on his way, just
                // when he is on the boss's map.
                if (HasJoinedFieldBossBattle || IsPlayerStayInFieldBossOpenScene && TracingType == TracingType.FieldBoss)
                    ReturnFromFieldBoss();
                TryFallbackReviveCamp();
                break;
            // For a player on another map this case does not match, and only the party list is
            // refreshed.
            case OpenState.Open when IsPlayerStayInFieldBossOpenScene:
                // From afar he does not see the new one, and that of the last hour would pass for it.
                if (!IsFieldBossAlive)
                    MapObjectManager.instance.SetFieldBoss(null);
                // The same preparation as after a scene load, for those who were already on the
                // map and will see no load.
                AwaitFieldBoss();
                break;
            case OpenState.Alarm when !ClientLoading.IsLoading && scenes.IsSceneDataLoaded && scenes.CurrentScene?.IsField() == true:
                ShowFieldBossAlarm();
                break;
            // During a load or outside a field the alarm is put off until OnFieldBossSceneLoaded.
            case OpenState.Alarm:
                m_ShowFieldBossAlarmOnSceneLoaded = true;
                break;
        }

        if (state != OpenState.Open && IsPlayerStayInFieldBossOpenScene)
            DisableFieldBossZoneEffects();
        RefreshQuestPartyListUI();
    }
}
