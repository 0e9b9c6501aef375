using Engine;

/// <summary>
/// The prologue, which a new device plays before its first login: the player chooses a realm and beats a boss with a ready
/// hero. It needs neither a server nor a download, stands in for the application and the UI manager meanwhile, and takes all
/// that belongs to it along when it ends.
/// </summary>
public sealed partial class GameAppPrePlay : SingletonBehaviour<GameAppPrePlay>, KeyboardInputListener
{
    /// <summary>Of the hero, who also controls the boss.</summary>
    public const long CHARACTER_NUMBER = 10000;
    public const int BOSS_APPER_MOVIE_INDEX = 610;
    public const int BOSS_DIE_MOVIE_INDEX = 612;

    private const float HiddenHeight = 10000;
    private const float SkipDelay = 10;
    private const float PollInterval = 0.1f;

    /// <summary>Seconds for which the controls are shown at least.</summary>
    private const float ControlsDelay = 1;

    private E_REALM m_SelectRealm = E_REALM.NONE;
    private bool m_isSceneReady, m_isEnding;

    /// <summary>The player's screens; moved away until the fight begins.</summary>
    public Box m_UserUILayer;
    public Box m_SystemUILayer;
    public Box m_MovieUILayer;
    public Canvas m_CanvasScaler;
    public SceneObject m_LoadingImg;

    public UI_CharacterRealm m_UICharacterRealm;
    public UI_EventSay m_UIEventSay;
    public SceneObject m_UIControllInfoPopup;
    public SceneObject m_UISkipSelectPopup;

    /// <summary>The prologue runs. Many parts of the game do without tables, server and UI manager then.</summary>
    public static bool IsPrePlay { get; private set; }

    /// <summary>The prologue begins to clear up, and has done so.</summary>
    public event Action? OnStartPrePlayClear;
    public event Action? OnEndPrePlayClear;

    public bool IsShowControllInfoPopup { get; private set; }

    private bool IsUserLayerHidden => m_UserUILayer.Place.Y >= HiddenHeight;

    /// <summary>Sets up the map, which has just loaded, with the boss.</summary>
    public void InitScene()
    {
        PostLoadScene();
        LoadMonster();
        m_isSceneReady = true;
    }

    /// <summary>The first choice counts.</summary>
    public void StartPrePlayWithRealm(E_REALM realm)
    {
        if (m_SelectRealm != E_REALM.NONE)
            return;

        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_TUTORIAL1_CAMP_COMP);
        m_LoadingImg.Active = true;
        m_SelectRealm = realm;
        Run(CoLoad());
    }

    /// <summary>The player has seen the controls: the fight begins.</summary>
    public void OnClickGameStart()
    {
        if (!IsShowControllInfoPopup)
            return;

        IsShowControllInfoPopup = false;
        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_TUTORIAL1_STA);
        m_UIControllInfoPopup.Active = false;
        HideUserLayer(false);
        BeginFight();
        After(SkipDelay, ShowSkipSelectPopup);
    }

    /// <summary>Whoever tries the controls that he has just seen begins the fight.</summary>
    public INPUT_PROCESS OnInput(KeyboardInput input)
    {
        OnClickGameStart();
        return INPUT_PROCESS.PASS;
    }

    public void ShowSkipSelectPopup() => m_UISkipSelectPopup.Active = true;

    public void OnCloseSkipSelect() => m_UISkipSelectPopup.Active = false;

    /// <summary>Ends the fight in the player's favour.</summary>
    public void GameSkip()
    {
        if (m_MonsterObject.Exists())
            m_MonsterObject.SetAiState(AIStateTypes.Die);
    }

    /// <summary>The boss has fallen.</summary>
    public void GameEnding()
    {
        if (IsUserLayerHidden || m_isEnding)
            return;

        m_isEnding = true;
        CancelTimer(ShowSkipSelectPopup);
        m_UISkipSelectPopup.Active = false;
        HideUserLayer(true);
        m_MonsterObject!.Owner.Active = false;
        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_TUTORIAL1_COMP);
        MovieSceneManager.instance.PlayMoveScene(BOSS_DIE_MOVIE_INDEX, MovieSceneManager.PlayMode.SkipAndPlay, MovieSceneComplete);
    }

    public void MovieSceneResourcesLoadComplete() => m_UICharacterRealm.Owner.Active = false;

    public void MovieSceneComplete(int index)
    {
        if (index != BOSS_APPER_MOVIE_INDEX)
        {
            GiveUp();
            return;
        }

        MovieSceneResourcesLoadComplete();
        m_MonsterObject!.Owner.Active = true;
        // It takes the place of the film's, which was there already.
        Tweens.StopOn(m_MonsterObject.MonsterEffectAdapter!, complete: true);
        CameraController.instance.InitCamera();
        WatchBoss();
        PlayMusic(m_FightMusic);
        Run(CoTalk());
    }

    /// <summary>Ends the prologue at once, wherever it is.</summary>
    public void GiveUp()
    {
        if (m_closing is null)
            m_closing = StartRoutine(CoClose());
    }

    protected override void WhenCreated()
    {
        IsPrePlay = true;
        Owner.SurvivesSceneLoads = true;
        ProjectiileManager.Awake(Owner);
    }

    protected override void WhenDestroyed()
    {
        // A cut-scene ends as the prologue's, with all that it asks still there.
        if (MovieSceneManager.instance is var movies && movies.Exists())
            movies.Stop();
        ProjectiileManager.OnDestroy();
        IsPrePlay = false;
    }
}
