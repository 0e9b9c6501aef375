using Engine;
using static Brask.DataTypes.EventSayData;

/// <summary>
/// Plays talks. A view shows the rows of its own type one after the other; when it closes, or a cut-scene ends, the talk
/// goes on from here.
/// </summary>
public sealed class EventSayManager : SingletonBehaviour<EventSayManager>
{
    /// <summary>The rows at which this talk has begun a run, so that one that leads back to itself ends.</summary>
    private readonly HashSet<int> m_begunRuns = [];

    private bool m_isWaitTalkEvent;
    private EventSayData? m_eventSayDataForMovieScene;
    private UI_Quest_TalkMin? m_uiQuestTalkMin;
    private UI_Quest_TalkMax? m_uiQuestTalkMax;

    /// <summary>A line is on screen, or its cut-scene plays.</summary>
    public bool IsShowEventSay { get; private set; }

    /// <summary>The player's character is held until the talk ends. While a battle hides the talk, he can defend himself.</summary>
    public bool IsWaitTalkEvent => m_isWaitTalkEvent && !QuestManager.instance.IsPause && !(CurrentEventSayUI.Exists() && CurrentEventSayUI.uiFrame.IsAside);

    public XAction<bool> WaitTalkEventChanged { get; } = new();

    /// <summary>Whose greeting this is.</summary>
    public NPCData? CurNpcData { get; set; }

    public UI_EventSay? CurrentEventSayUI { get; private set; }

    public UI_Quest_TalkMin UIQuestTalkMin => View(ref m_uiQuestTalkMin);
    public UI_Quest_TalkMax UIQuestTalkMax => View(ref m_uiQuestTalkMax);

    private static UI_QuestPartyList? SidePanel => QuestManager.instance.UIQuestPartyList;

    public UI_EventSay? GetEventSayUI(EventSayData row) => row.SayType switch
    {
        SAY_TYPE.FULLSCREEN => UIQuestTalkMax,
        SAY_TYPE.SMALLSCREEN => UIQuestTalkMin,
        _ => null,
    };

    public bool IsShowMiniSay() => CurrentEventSayUI.Exists() && CurrentEventSayUI.CurrentEventSayData is { SayType: SAY_TYPE.SMALLSCREEN };

    public void ShowEventSay(int index)
    {
        m_begunRuns.Clear();
        BeginRun(index);
    }

    public void ShowEventSay(MapEventData mapEventData) => ShowEventSay(mapEventData.ActionField);

    public void ShowEventSayTest(int index) => ShowEventSay(index);

    /// <summary>A talk on the large screen that ends in the offer of a quest step.</summary>
    public void ShowEventSayForQuestAnswer(int index, QuestProcess talkQuestProcess)
    {
        m_begunRuns.Clear();
        ClearEventSay();
        if (EventSayDataTable.instance.Get(index) is not { } row)
            return;

        UIQuestTalkMax.SetQuestProcess(talkQuestProcess);
        CurrentEventSayUI = UIQuestTalkMax;
        ShowEventSay(row);
        StartWait();
    }

    /// <summary>A run has ended: the talk goes on at a row, or ends with 0.</summary>
    public void EndEventSay(int nextSayIndex)
    {
        if (IsShowMiniSay() && SidePanel.Exists())
            SidePanel.Show(true);

        if (nextSayIndex != 0 && !m_begunRuns.Contains(nextSayIndex))
        {
            BeginRun(nextSayIndex);
            return;
        }

        Init();
        WaitTalkEventChanged.DoEach(false);
    }

    public void ClearEventSay()
    {
        if (CurrentEventSayUI.Exists() || m_isWaitTalkEvent)
            EndEventSay(0);
        else
            Init();
    }

    public void ClearCurrentEventSayUI()
    {
        var view = CurrentEventSayUI;
        CurrentEventSayUI = null;
        if (!view.Exists())
            return;

        view.Init();
        view.Hide();

        // Or the end of its closing would end the next talk.
        view.PrepareInstantReopen();
    }

    public void Init()
    {
        (CurNpcData, m_eventSayDataForMovieScene) = (null, null);
        IsShowEventSay = m_isWaitTalkEvent = false;
        ClearCurrentEventSayUI();
    }

    /// <summary>What the NPC does after his greeting: a merchant opens his shop.</summary>
    public bool StartNpcEndAction()
    {
        if (CurNpcData is not { NPCAction: 1 } npc)
            return false;

        UtilCode.NpcAction(npc.EndAction, npc.TabIndex);
        return true;
    }

    public void Pause()
    {
        EachView(static view => view.Pause());
        TellWait();
    }

    public void Resume()
    {
        EachView(static view => view.Resume());
        if (IsShowMiniSay())
            GiveBubblePlace();
        TellWait();
    }

    protected override void WhenStarted()
    {
        SceneManager.instance.OnSceneLoadStart.Add(_ => EndEventSay(0));
        SceneManager.instance.OnSceneLoaded.Add(_ => Init());
        MovieSceneManager.instance.OnMovieSceneComplete.Add(OnMovieSceneComplete);
    }

    private static T View<T>(ref T? view) where T : UI_EventSay => view.Exists() ? view : view = UIManager.instance.New<T>(enable: false);

    /// <summary>While a fight hides the talk, the side panel may show the player's comrades.</summary>
    private static void GiveBubblePlace()
    {
        if (SidePanel.Exists() && !QuestManager.instance.IsPause)
            SidePanel.Hide();
    }

    private static void StandStill()
    {
        if (CharacterManager.instance.Player is var player && player.Exists() && !player.IsDie())
            player.Controllers?.LivingObjectUtilityController?.SetAiState(AIStateTypes.StandIdle, false, false);
    }

    private void BeginRun(int index)
    {
        ClearEventSay();
        if (EventSayDataTable.instance.Get(index) is not { } row)
            return;

        m_begunRuns.Add(index);
        CurrentEventSayUI = GetEventSayUI(row);
        if (!ShowEventSay(row))
            CurrentEventSayUI = null;
        else if (row.ActorControl == 1 || row.SayType != SAY_TYPE.SMALLSCREEN)
            StartWait();
    }

    private bool ShowEventSay(EventSayData row)
    {
        if (row.SayType == SAY_TYPE.MOVIESCENE)
            return PlayMovieScene(row);

        if (row.SayType != SAY_TYPE.SMALLSCREEN)
            StandStill();
        else
            GiveBubblePlace();
        if (row.SayType == SAY_TYPE.NONE || !CurrentEventSayUI.Exists())
            return false;

        CurrentEventSayUI.Open();
        CurrentEventSayUI.SetData(row);
        if (QuestManager.instance.IsPause)
            CurrentEventSayUI.Pause();
        return IsShowEventSay = true;
    }

    private bool PlayMovieScene(EventSayData row)
    {
        var index = row.MovieSceneIndexFromSayParam;
        if (MovieSceneDataTable.instance.GetMovieSceneFromPool(index) is null)
            return false;

        m_eventSayDataForMovieScene = row;
        if (!MovieSceneManager.instance.PlayMoveScene(index, MovieSceneManager.PlayMode.StopAndPlay))
            return false;

        StandStill();
        return IsShowEventSay = true;
    }

    private void OnMovieSceneComplete(int index)
    {
        if (m_eventSayDataForMovieScene is { } row && index == row.MovieSceneIndexFromSayParam)
            EndEventSay(row.NextIndex);
    }

    private void StartWait()
    {
        m_isWaitTalkEvent = true;
        TellWait();
    }

    /// <summary>The player's character is let go, or held again.</summary>
    public void TellWait()
    {
        if (m_isWaitTalkEvent)
            WaitTalkEventChanged.DoEach(IsWaitTalkEvent);
    }

    private void EachView(Action<UI_EventSay> act)
    {
        if (m_uiQuestTalkMin.Exists())
            act(m_uiQuestTalkMin);
        if (m_uiQuestTalkMax.Exists())
            act(m_uiQuestTalkMax);
    }
}
