using Engine;

// The quest with which the player goes on: it waits while he steers, has stopped, fights for something else or is on another map.
public sealed partial class QuestManager
{
    private const double ResumedSeconds = 3;

    private int m_followedInfiltration;
    private double m_resumedAt;

    /// <summary>The player has gone to another map in the midst of it, or begins to play in a town. It does not lead him away from there, unless he presses it.</summary>
    private QuestProcess? m_leftStep;

    /// <summary>The one that he has left for a fight on this map.</summary>
    private QuestProcess? m_stepAfterFight;

    /// <summary>One was fought or announced there when he came to this map. Whoever was there before goes on with what he did.</summary>
    private bool m_hasComeForConflict;

    /// <summary>Of those at home, since he chose his character.</summary>
    private int m_lastMap;

    /// <summary>He goes to the next one for a quest.</summary>
    private bool m_movesForQuest;

    /// <summary>He is in a town, and goes on with it elsewhere. Nothing that he does there takes its place.</summary>
    private QuestGroup? LeftQuest => Scenes.IsTownScene() && UserTargetQuest is null && !HasRememberedQuestLedHere ? AcceptedQuestGroupDic[RememberedQuest] : null;

    /// <summary>Automatic play goes on with it. An infiltration's quest does not take the place of the one at home.</summary>
    private int RememberedQuest
    {
        get => CurInfiltrationQuest is null ? Local.FollowedQuest : m_followedInfiltration;
        set
        {
            if (CurInfiltrationQuest is null)
                Local.FollowedQuest = value;
            else
                m_followedInfiltration = value;
        }
    }

    private static AccountLocalData Local => UserDataStorage.AccountLocalInfo;

    /// <summary>Where the quests of fields are played. What the player chooses elsewhere changes nothing about them.</summary>
    private static bool IsAtHome => Scenes.CurrentScene is { } scene && IsHome(scene);

    /// <summary>He has come here for it, or does not hold it any more.</summary>
    private bool HasRememberedQuestLedHere => AcceptedQuestGroupDic.GetValueOrDefault(RememberedQuest)?.GetCurQuestProcess() is not { } step || step.MapIndex == CurrentMap;

    /// <summary>The player has switched automatic play off here: no quest leads him until he switches it on, or chooses one.</summary>
    public bool IsHalted => IsAtHome && Local.IsFollowedQuestWaiting;

    /// <summary>Nor does one lead him while he fights by hand for a conflict, or elsewhere: he would not defend himself on his way.</summary>
    private bool MustQuestWait => IsHalted
        || UserDataStorage.BattleInfo is { IsAutoPlayRefused: true, PlayType.Value: BattlePlayType.Manual } && (!IsAtHome || ConflictManager.instance.IsPlayerEngaged);

    /// <summary>He has set out for a boss, a killer or a conflict, or fights there. A quest that he has not asked for waits until he is done with that.</summary>
    private bool IsDrawnElsewhere => UserTargetQuest is null && !Intent.IsOn
        && (FieldManager.instance.IsLedToFoe || PlayerController.TryGetCurrent(out var controller) && controller.HasKeptWay || FieldManager.instance.HasJoinedFieldBossBattle || ConflictManager.instance.IsPlayerEngaged);

    /// <summary>The player has steered by hand, or logged in again, since he followed a quest.</summary>
    public bool IsUserTargetQuestInterrupted =>
        UserTargetQuest is null && LastUserTargetQuestGroupIndex == 0 && !IsPause && !IsHalted
        && ActiveQuestGroupDic.TryGetValue(RememberedQuest, out var group) && CanProcessInCurrentConflictState(group.GetCurQuestProcess());

    /// <summary>Automatic play in a field goes on with it, whatever interrupts that.</summary>
    public bool IsRemembered(QuestGroup group) => RememberedQuest == group.QuestGroupIndex;

    /// <summary>On its way he has fallen alone to a stronger enemy. He tries again at his next level, if nobody has come by then.</summary>
    public QuestGroup? QuestToRetry { get; set; }

    /// <summary>The player has switched automatic play off. At home his quest waits until he switches it on there, over any change of scene and any login.</summary>
    public void Halt()
    {
        SetUserTargetQuestAside();
        if (IsAtHome && !ConflictManager.instance.IsPlayerEngaged)
            Local.IsFollowedQuestWaiting = true;
    }

    /// <summary>The player has switched automatic play on. In the fight for a field boss that is meant for the boss, and his quest follows after it.</summary>
    public void EndHalt()
    {
        if (IsAtHome)
            Local.IsFollowedQuestWaiting = false;
        if (FieldManager.instance.IsFieldBossOpenAndInvolved)
            return;

        if (UserTargetQuest is null)
            m_resumedAt = Clock.RealTime;
        GoOnWithUserTargetQuest();
    }

    /// <summary>Whoever has just switched automatic play on and then taps the quest that this resumed wants it followed, not stopped.</summary>
    public bool HasJustResumed(QuestGroup? group) => UserTargetQuest is { } followed && followed == group && Clock.RealTime - m_resumedAt < ResumedSeconds;

    /// <summary>The player has chosen a quest, or to repeat one: it leads him, and he fights by himself.</summary>
    public void AskToBeLed()
    {
        UserDataStorage.BattleInfo.ForgetRefusal();
        if (IsAtHome)
            Local.IsFollowedQuestWaiting = false;
    }

    /// <summary>
    /// Follows the quest that was set aside or interrupted, as after the tap that began it. One that was chosen since then has its place.
    /// </summary>
    public void GoOnWithUserTargetQuest()
    {
        if (UserTargetQuest is null)
        {
            if (LastUserTargetQuestGroupIndex == 0)
                LastUserTargetQuestGroupIndex = RememberedQuest;
            SetUserTargetQuestByLastGroupIndex();
        }
        if (UserTargetQuest is not null)
            FightByItself();
    }

    /// <summary>Nobody comes, and no match is awaited: another map would end that.</summary>
    private bool IsLeftAlone => GameApp.instance.BreakTimeManager.IsResting && !PartyMatchingManager.instance.IsPartyMatching
        && IsAtHome && !IsHalted && !WaitAnswerMoveMap && UserTargetQuest is null;

    /// <summary>The quest that led him here is over, and nobody comes for its reward.</summary>
    public bool IsRewardLeft => IsLeftAlone && LastUserTargetQuestGroupIndex == 0
        && SelectedActiveQuestGroup is { } over && over.IsReadyToHandIn() && over.GetCurQuestProcess()!.MapIndex == CurrentMap;

    /// <summary>He goes on with the quest that he has left, or with the story. While that waits for a level, and after its end, he hunts in the field that he was in before.</summary>
    public void LeaveTown()
    {
        var map = Scenes.Sequence.GetLastScene([SceneData.SceneType.Field])!.SceneID;
        if ((LeftQuest ?? CurMainQuest) is { } quest && SceneDataTable.instance.Get(quest.GetCurQuestProcess()?.MapIndex ?? 0) is { } next && Character!.Level >= next.LimitLevel)
        {
            KeepUserTargetQuest(quest, userClick: false);
            map = next.SceneID;
        }
        if (UserTargetQuest is not null)
            return;

        var battle = UserDataStorage.BattleInfo;
        if (battle.PlayType.Value != BattlePlayType.Manual)
            battle.FieldPlayType = battle.PlayType.Value;
        WaitAnswerMoveMap = true;
        AskToMove(map, groupIndex: 0, isMoving => WaitAnswerMoveMap &= isMoving, isLed: true);
    }

    /// <summary>The fight for which he has come is over, and no gate leads back to his quest. His place in a queue comes first.</summary>
    public bool IsCutOff => UserTargetQuest is null && !IsHalted && m_stepAfterFight is { IsComplete: false, ParentQuestGroup: var group }
        && LastUserTargetQuestGroupIndex == group.QuestGroupIndex && !PartyMatchingManager.instance.IsPartyMatching;

    public void TravelBack()
    {
        var step = m_stepAfterFight!;
        m_stepAfterFight = null;
        AskToMove(step.MapIndex, step.ParentQuestGroup.QuestGroupIndex, static _ => { }, isLed: true);
    }

    /// <summary>The character goes on as he was when he left, from his first map on.</summary>
    public void OnCharacterSelected() => LastUserTargetQuestGroupIndex = Local.FollowedQuest;

    /// <summary>Automatic play goes on with it once the player has switched that on.</summary>
    private void LetWait(QuestGroup group)
    {
        InterruptUserTargetQuest();
        Remember(group);
    }

    private void Remember(QuestGroup group)
    {
        if (Scenes.IsFieldTypeScene())
            RememberedQuest = group.QuestGroupIndex;
    }

    private void LeaveFor(SceneData scene)
    {
        if (!IsHome(scene))
            return;

        if (m_lastMap != scene.SceneID)
        {
            (m_leftStep, m_stepAfterFight) = (m_movesForQuest || (m_lastMap == 0 && !scene.IsTown()) ? null : AcceptedQuestGroupDic.GetValueOrDefault(LastUserTargetQuestGroupIndex)?.GetCurQuestProcess(), null);
            m_hasComeForConflict = ConflictDataTable.instance.IsAroundConflictTime(scene.SceneID);
        }
        (m_lastMap, m_movesForQuest) = (scene.SceneID, false);
    }

    private void TakeUpQuestAtHome()
    {
        if (UserTargetQuest is null && LastUserTargetQuestGroupIndex == 0)
            LastUserTargetQuestGroupIndex = Local.FollowedQuest;
    }

    private void OnPlayerLevelup(int level)
    {
        if (QuestToRetry is not null && UserTargetQuest is null)
            RememberedQuest = QuestToRetry.QuestGroupIndex;
        QuestToRetry = null;
    }

    /// <summary>What waits at home, for the button or for the end of a conflict outlasts whatever the player does until then.</summary>
    private void ForgetRememberedQuest()
    {
        var isWaiting = Local.IsFollowedQuestWaiting || UserTargetQuest is null && ConflictManager.instance.IsPlayerEngaged || !IsAtHome && !HasRememberedQuestLedHere || LeftQuest is not null;
        if (CurInfiltrationQuest is not null || !isWaiting)
            RememberedQuest = 0;
    }

    private static bool IsHome(SceneData scene) => Scenes.IsFieldTypeScene(scene) && Scenes.IsQuestPlayScene(scene) && scene.IsOpenFor(SceneDataTable.SelectedRealm);
}
