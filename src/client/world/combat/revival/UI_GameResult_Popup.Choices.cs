/*
 * Decides which ways back the popup shows for the current scene and runs the countdown to the free
 * one. UpdateReviveButtons hides all groups, shows the paid way, then lets ShowOtherWays choose
 * among nearest point, camp, conflict wait and exit. Most of these start the one shared countdown,
 * which may revive the player by itself when it ends. While a conflict holds him back, a change of
 * its state comes in through OnConflictStateChanaged and the choice is made again.
 */
using System.Collections;
using System.Numerics;
using Engine;
using static E_CONFLICT_EVENT_STATE;
using SceneType = SceneData.SceneType;

// Which ways back each scene offers, and the countdown to the free one.
public sealed partial class UI_GameResult_Popup
{
    private const float CountdownStep = 0.2f;

    private Routine? countdown;

    /// <summary>
    /// Seconds until the free way is taken by itself. A missing rule or setting gives 0, which ends
    /// the countdown at once.
    /// </summary>
    public static float AutoReviveTime => Scene switch
    {
        SceneType.ArenaColosseum => ColosseumManager.instance.CurrentModeController?.RuleData?.ResurrectDelayTime ?? 0,
        SceneType.GenocideDungeon => IndunManager.instance.GenocideDungeonReviveCoolTime,
        SceneType.GuildHall => ClientConfigDataTable.instance.FindIntValue("GuildHallRespawnTime", 0),
        _ => CommonConfigDataTable.instance.FindIntValue("RevivalCountdown", 0),
    };

    private static float RevivalCooltime => Player.Exists() ? Player.RevivalCooltime : 0f;

    /// <summary>For so long after a death among those who fight a field boss, the free ways are barred.</summary>
    private static float ReviveBlockDuration =>
        DiedInFieldBossParty ? CommonConfigDataTable.instance.FindFloatValue("FieldBossUserResurrectCoolTime", 0) : 0;

    /// <summary>
    /// The order matters: all groups are hidden first, and the other ways come last because some of
    /// them hide or lock the paid way again.
    /// </summary>
    public void UpdateReviveButtons()
    {
        ReviveGroupItems[] groups =
            [m_ReviveHearGroup, m_ReviveHearGroupInSiege, m_ReviveBattleFieldGroup, m_ReviveNearGroup, m_ReviveCampGroup,
                m_ReviveConflictGroup, m_ExitGroup];
        foreach (var group in groups)
            group.GroupObject.Active = false;
        m_GroupCurrenty.Active = Scene is not (SceneType.SiegeWar or SceneType.GenocideDungeon);
        (m_CashText.Text, m_AccountCashText.Text) = ($"{CharacterCash:N0}", $"{AccountCash:N0}");

        if (Scene == SceneType.SiegeWar)
            ShowReviveHereInSiege();
        else if (m_ReviveContext is { } raid)
            ShowReviveHereInRaid(raid);
        else
            ShowReviveHere(forceLock: false);
        ShowOtherWays();
    }

    public void OnConflictStateChanaged(E_FIELD_CONFLICT conflictType, E_CONFLICT_EVENT_STATE conflictState)
    {
        // Other states leave the screen as it is, so the wait goes on through them.
        if (conflictState is not (NONE or PRE_EVENT or POST_PLAY_READY or POST_PLAY_TIME))
            return;

        StopFollowingConflict();
        m_ReviveConflictGroup.GroupObject.Active = false;
        ShowWayInField(conflictState);
    }

    private void ShowOtherWays()
    {
        // The cases are tried from top to bottom. The field boss battle and the foreign land stand
        // before the plain field, or their exit would give way to the usual revive points.
        switch (Scene)
        {
            case SceneType.ArenaColosseum or SceneType.GenocideDungeon:
                // No button for a free way is shown here; ReviveAutomatically knows these scenes
                // by their type.
                StartCountdown(Texts.Countdown, AutoReviveTime, 0, needAutoRevive: true);
                m_ReviveTicketCount.Active = m_AlarmText.Owner.Active = Scene == SceneType.ArenaColosseum;
                break;
            case var _ when IsInFieldBossBattle:
            case SceneType.EternalSanctum:
                ShowExit();
                break;
            case SceneType.Field or SceneType.Town or SceneType.HolyWar when IsInForeignLand():
                ShowExit();

                // Who was caught there is sent home.
                if (QuestManager.instance.CurInfiltrationQuest is null)
                {
                    // Without an infiltration quest he may not stand up on the spot either, so the
                    // paid way shown earlier is taken away.
                    m_ReviveTicketCount.Active = m_GroupCurrenty.Active = m_ReviveHearGroup.GroupObject.Active = false;
                    m_AlarmText.Owner.Active = m_KillerObject is CharacterObject;
                    m_AlarmText.Text = Texts.Caught.Text();
                }
                break;
            case SceneType.SiegeSkirmish:
                StartCountdown(Texts.Countdown, RevivalCooltime, 0, needAutoRevive: true);
                break;
            case SceneType.Field or SceneType.Town or SceneType.HolyWar:
                ShowWayInField(ConflictManager.instance.CurrentConflictStateType);
                break;
            case var _ when IsInInstance:
                ShowExit();
                ShowDimensionRaidNotice();
                break;
            case SceneType.GuildWar or SceneType.SiegeWar when Player.Exists():
                // The countdown just informs here: at zero no revival is sent.
                StartCountdown(Texts.Countdown, RevivalCooltime, 0, needAutoRevive: false);
                break;
            case SceneType.BattleField:
                ShowBattleFieldRevive();
                ShowNear();
                break;
            case SceneType.GuildHall:
                ShowNear();
                break;
        }
    }

    private static bool IsInForeignLand() =>
        SceneManager.instance.CurrentScene is { CanEnterRealm: not E_REALM.NONE and var realm } && Player.Exists() && realm != Player.Realm;

    private void ShowWayInField(E_CONFLICT_EVENT_STATE state)
    {
        var winner = ConflictManager.instance.CurrentWinningRealm;
        // The pattern binds more tightly than &&, so all three states need a winner, and one of
        // another realm, to lead to the camp. The last branch compares by the numeric order of the
        // states, so a new state placed among them can change who gets the nearest point.
        if (state is END_EVENT or POST_PLAY_READY or POST_PLAY_TIME && winner != E_REALM.NONE &&
            (int)winner != Account.SelectedRealm?.Index)
            ShowCamp();
        else if (state == IN_PROGRESS && RevivalCooltime > 0)
            ShowConflict();
        else if (state <= PRE_EVENT_CANCELED)
            ShowNear();
    }

    private void ShowNear()
    {
        var isBattleField = Scene == SceneType.BattleField;
        var map = MapObjectManager.instance;
        // Falls back to the scene's start position when no revive point is found. Without a player
        // there is no point, and the distance stays empty.
        var point = Player.Exists() ? map.GetNearestReviveData(Player) ?? map.DefaultStartPos : null;
        m_textNearTitle.Text = (isBattleField ? Texts.BattleFieldNearTitle : Texts.NearTitle).Text();
        m_ReviveNearGroup.Show(point is null ? "" : Texts.Distance.Text((int)Vector3.Distance(Player!.Owner.Position, point.Position)));
        StartCountdown(
            isBattleField ? Texts.BattleFieldCountdown : Texts.Countdown, AutoReviveTime, ReviveBlockDuration, needAutoRevive: true);
    }

    private void ShowCamp()
    {
        // UpdateReviveButtons may have shown the paid way unlocked; this call replaces that with a
        // forced lock.
        ShowReviveHere(forceLock: true);
        m_ReviveCampGroup.GroupObject.Active = true;
        StartCountdown(Texts.CampCountdown, AutoReviveTime, ReviveBlockDuration, needAutoRevive: true);
    }

    private void ShowConflict()
    {
        var conflict = ConflictManager.instance;
        m_ReviveConflictGroup.Show((Scene == SceneType.HolyWar ? Texts.HolyWarWait : Texts.ConflictWait).Text());
        // Removed before it is added, so that showing the wait twice does not subscribe twice.
        StopFollowingConflict();
        conflict.OnConflictStateChanaged.Add(OnConflictStateChanaged);
        var isDeathMatch = conflict.CurrentConflictType == E_FIELD_CONFLICT.DEATH_MATCH;
        StartCountdown(isDeathMatch ? Texts.DeathMatchCountdown : Texts.Countdown, RevivalCooltime, 0, needAutoRevive: false);
    }

    private void StopFollowingConflict() => ConflictManager.instance.OnConflictStateChanaged.Remove(OnConflictStateChanaged);

    private void ShowExit()
    {
        m_ExitGroup.GroupObject.Active = true;
        // The buttons can be refreshed several times after one fall; the check keeps the first
        // timer from being joined by others. LeaveAlone tests again, when it runs, whether he
        // should be taken away.
        if (IsEndless && !HasTimer(LeaveAlone))
            After(SecondsToChoose, LeaveAlone);
        if (!IsInFieldBossBattle && IsInInstance && SceneManager.instance.Sequence.GetLastField() is not null &&
            PartyManager.instance.HasMatchingTypeSquad)
            m_RemainAutoReviveTimeText.Text = Texts.LeavingDissolvesParty.Text();
    }

    private void ShowDimensionRaidNotice()
    {
        // What follows reads the lock of the paid way, so that way has to be shown before this
        // runs.
        if (Scene != SceneType.DimensionRaid)
            return;

        // None is left, or there were none from the start.
        if (!m_ReviveHearGroup.LockObject.Active)
        {
            m_AlarmText.Owner.Active = false;
            return;
        }
        m_AlarmText.Text = Texts.NoRevivalHere.Text();
        m_ReviveTicketCount.Active = m_ReviveHearGroup.GroupObject.Active = false;
    }

    private void StartCountdown(TextEnum format, RemainTime remaining, RemainTime block, bool needAutoRevive)
    {
        // Two countdowns at once would overwrite each other's text and could both ask for a
        // revival.
        StopRoutine(countdown);
        countdown = StartRoutine(UpdateAutoReviveCountdown(format, remaining, block, needAutoRevive));
    }

    private void BarFreeWays(bool bar)
    {
        m_ReviveNearGroup.LockObject.Active = m_ReviveCampGroup.LockObject.Active = bar;
        m_ReviveNearGroup.Button.Interactable = m_ReviveCampGroup.Button.Interactable = !bar;
    }

    /// <summary>
    /// Relies on RemainTime to run down by itself, as nothing here subtracts. With 10 seconds
    /// remaining and a block of 4, the free ways are barred for about 4 seconds and open for the
    /// other 6. Rounding up shows 3.2 as 4, so 0 is not shown during the wait. A block longer than
    /// the countdown ends with it.
    /// </summary>
    private IEnumerator UpdateAutoReviveCountdown(TextEnum format, RemainTime remaining, RemainTime block, bool needAutoRevive)
    {
        while (remaining > 0)
        {
            BarFreeWays(block > 0);
            m_RemainAutoReviveTimeText.Text = NounSubstitutionUtil.instance.DoPlural(format.Text((int)MathF.Ceiling(remaining)));
            yield return Wait.Seconds(CountdownStep);
        }

        // Should the server refuse or not answer, the buttons must be free.
        BarFreeWays(false);
        m_RemainAutoReviveTimeText.Text = "";
        var tutorial = TutorialManager.instance;
        // The loop below waits for a tutorial to end; in the arena it is ended here, so that it
        // does not hold up the revival.
        if (Scene == SceneType.ArenaColosseum && tutorial.IsDoingTutorial)
            tutorial.ClearDoing();
        // Who has paid in the last moment does not go back.
        while (tutorial.IsDoingTutorial || PacketLock<CS_CharacterResurrect>.IsLock)
            yield return null;

        StopFollowingConflict();
        if (needAutoRevive)
            ReviveAutomatically();
    }

    private void ReviveAutomatically()
    {
        var isTimedScene = Scene is SceneType.ArenaColosseum or SceneType.SiegeWar or SceneType.SiegeSkirmish or SceneType.GenocideDungeon;
        // The camp is taken when it is the one way shown; if both are, the nearest point wins.
        // Timed scenes may show neither, so there the player must still be dead, or one who has
        // already stood up would be sent back.
        if (m_ReviveCampGroup.IsShown && !m_ReviveNearGroup.IsShown)
            OnReviveCamp(manually: false);
        else if (m_ReviveNearGroup.IsShown || isTimedScene && Player.Exists() && Player.IsDie())
            OnReviveNear(manually: false);
    }
}
