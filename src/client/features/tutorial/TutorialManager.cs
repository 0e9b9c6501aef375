using System.Collections;
using Engine;
using WaitReasons = TutorialData.TutorialWaitReasons;

/// <summary>
/// Teaches the game with short scripts: talks, masks that leave one control free, rewards. Something that happens in the game selects a
/// tutorial, the server agrees and gives its rewards, and then the events of its script run one after the other.
/// </summary>
public sealed partial class TutorialManager : SingletonBehaviour<TutorialManager>
{
    private const string PlayTutorialKey = "PlayTutorial";

    /// <summary>Until the game is started anew.</summary>
    private static readonly HashSet<int> m_UsedIntroTutorialIndices = [];

    private readonly Subscriptions m_subscriptions = new();

    public TutorialManagerModel Model { get; } = new();

    /// <summary>Ends the running tutorials at their next wait. The player keeps their rewards.</summary>
    public bool ForceCancle { get; set; }

    public XAction<TutorialStartedEventArgs> OnTutorialStarted { get; } = new();

    /// <summary>With the tutorial's index, however it ended.</summary>
    public XAction<int> OnTutorialCompleted { get; } = new();

    /// <summary>A tutorial has ended, and none runs now.</summary>
    public XAction OnTutorialsCompleted { get; } = new();

    public XAction<TutorialPalyerLevelEventArgs> OnPlayerLevelup { get; } = new();

    /// <summary>With the tutorial's index, and whether it runs without the server.</summary>
    public XAction<int, bool> OnIntroTutorialTriggered { get; } = new();

    /// <summary>Others hold back their own messages meanwhile.</summary>
    public bool IsDoingTutorial
    {
        get;
        private set
        {
            if (field == value)
                return;

            field = value;
            var quests = QuestManager.instance;
            quests.UpdateQuestSystemIndicator(!value && quests.UserTargetQuest is null);
            if (value)
                EquipDirectlyManager.instance.HideCandidate();
            else
                EquipDirectlyManager.instance.ShowCandidate();
        }
    }

    public WaitReasons WaitReason
    {
        get
        {
            foreach (var run in Model.DoingIndices.Values)
            {
                if (run.WaitReason != WaitReasons.None)
                    return run.WaitReason;
            }
            return WaitReasons.None;
        }
    }

    /// <summary>One of its windows is open.</summary>
    public bool TutorialUILayerPlay => UIManager.instance.GetLayer(UIFrame.Layer.Tutorial).Owner.Children.Count > 0;

    /// <summary>Whether tutorials begin by themselves on this device.</summary>
    public static bool IsPlayTutorial
    {
        get => Preferences.Get(PlayTutorialKey, 1) > 0;
        set => Preferences.Set(PlayTutorialKey, value ? 1 : 0);
    }

    private static TutorialDataTable Table => TutorialDataTable.instance;
    private static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    /// <summary>Until then no other tutorial may begin.</summary>
    private bool IsOnTutorial => Model.DoingIndices.Values.Any(static run => !run.IsAtLastEvent);

    /// <summary>Begins a tutorial, unless another one runs.</summary>
    /// <param name="given">What the server gave when it began for the first time.</param>
    public void Do(int tutorialIndex, bool bypassServerHandshake, SC_TutorialComplete? given = null)
    {
        if (Configuration.AutoPlay || IsOnTutorial || ForceCancle && Model.DoingIndices.Count > 0 || Model.DoingIndices.ContainsKey(tutorialIndex))
            return;

        var (tutorial, run) = (Table.GetTutorialItemFromPool(tutorialIndex), new TutorialEventArgs(tutorialIndex) { Given = given });
        ForceCancle = false;
        Model.DoingIndices.Add(tutorialIndex, run);
        StartRoutine(CoTutorial(tutorial, run, bypassServerHandshake));
    }

    /// <summary>Once for each tutorial until the game is started anew.</summary>
    public void PlayTutorial(int tutorialIndex, bool bypassServerHandshake)
    {
        if (m_UsedIntroTutorialIndices.Add(tutorialIndex))
            Do(tutorialIndex, bypassServerHandshake);
    }

    protected override void WhenStarted()
    {
        CreateKeyKeeper();
        WatchTriggers();
        m_subscriptions.Add(OnTutorialCompleted, OnTutorialEnded);
        PacketFlow.OnTutorialCompelte += OnResponse;
        PacketFlow.OnTutorialTimeout += OnNoResponse;
    }

    protected override void WhenDestroyed()
    {
        m_subscriptions.Clear();
        PacketFlow.OnTutorialCompelte -= OnResponse;
        PacketFlow.OnTutorialTimeout -= OnNoResponse;
        foreach (var run in Model.DoingIndices.Values)
            run.StopWatching();
        Model.DoingIndices.Clear();
        ShareInput();
    }

    protected override void EachFrame()
    {
        OfferMissed();
        if (!IsDoingTutorial)
            return;

        PutOffUnseen();
        ForceCancle |= IsDisturbed();
        ShareInput();
    }

    private IEnumerator CoTutorial(TutorialData tutorial, TutorialEventArgs run, bool bypassServerHandshake)
    {
        // Also reached when an event fails: then, too, the player gets his controls and his rewards.
        var isCompleted = false;
        try
        {
            Begin(run);
            yield return CoWait(run, WaitReasons.BoxOpenDirector, static () => !BoxOpenDirector.IsRunning && !GameApp.instance.OpeningQueue.IsReading);
            if (!bypassServerHandshake && !IsOver(run))
                yield return CoAskServer(run);

            for (var next = tutorial.EventIndex; next != 0 && !IsOver(run);)
            {
                var row = Table.GetTutorialEventItemFromPool(next);
                run.IsAtLastEvent = row is { NextEventIndex: 0, IsBranch: false };
                yield return CoWait(run, WaitReasons.MovieScene, static () => !MovieSceneManager.instance.WaitMovieScene);
                if (IsOver(run))
                    break;

                yield return CoTutorialEvent(row, run);
                if (row.Delay >= 1)
                    yield return Wait.Seconds(row.Delay / 1000f);
                ClearEventQueue();
                next = row.NextEventIndex;
            }
            isCompleted = !IsOver(run);
        }
        finally
        {
            if (!Owner.IsGoing)
                End(tutorial, run, isCompleted);
        }
    }

    private void Begin(TutorialEventArgs run)
    {
        if (PartyMatchingManager.instance.IsPartyMatching)
            PartyMatchingManager.instance.RequestPartyMatchCancel(null);
        m_wasDead = IsPlayerDead;
        OnTutorialStarted.DoEach(new() { Index = run.TutorialIndex });
        IsDoingTutorial = true;
        ShareInput();
    }

    private void End(TutorialData tutorial, TutorialEventArgs run, bool isCompleted)
    {
        run.HandOutRest();
        m_RemoveIndicesAtDoing.Remove(run.TutorialIndex); // Another character may play it from the start.
        if (ForceCancle)
            Model.DoingIndices.Clear(); // The others notice that they are gone.
        else if (IsCurrent(run))
            Model.DoingIndices.Remove(run.TutorialIndex);

        if (Model.DoingIndices.Count == 0)
        {
            ForceCancle = false;
            RestoreScreen();
            IsDoingTutorial = false;
        }
        ShareInput();

        if (isCompleted)
            ShowReward(tutorial, run);
        else
            EndVoiceMode();
        OnTutorialCompleted.DoEach(run.TutorialIndex);
    }

    private void OnTutorialEnded(int tutorialIndex)
    {
        OnTriggered(TutorialData.TriggerTypes.ChainTutorial, $"{tutorialIndex}");
        if (!IsDoingTutorial)
        {
            EndVoiceMode();
            StopLastSound();
            OnTutorialsCompleted.DoEach();
            if (m_HasStoppedQuest)
                RestoreQuest();
            m_HasStoppedQuest = false;
        }

        UI_Forum.CheckOnceShowForum();
        if (tutorialIndex == ClientConfigDataTable.instance.Get(ClientConfigData.Keys.TutorialIndexOfferWallPlacementFinishiedTutorial)?.IntValue)
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.FinishedTutorial);
    }

    private bool IsCurrent(TutorialEventArgs run) => Model.DoingIndices.GetValueOrDefault(run.TutorialIndex) == run;

    private bool IsOver(TutorialEventArgs run) => run.Cancel || ForceCancle || !IsCurrent(run);

    private static void EndVoiceMode() => SoundManager.instance.EndMode(SoundManager.SnapshotType.VOX, SoundManager.ApplyType.Change);
}
