/*
 * Carries out the events for banners, fades, subtitles, countdowns and canvas layers. Most open a
 * screen through UIManager, and those with a length use Later to close it. The class remembers the
 * last map banner, the tween groups by name and whether an event has blocked input; CloseMapIntro,
 * RemoveUIAll and RestoreLayerInput undo these from Destroy. Whether layers are visible is not
 * remembered, so UIRestoreLayerAll must be called as an event to show them all.
 */
using Engine;

// Banners, subtitles, flashes and countdowns, and the layers of the canvas.
public sealed partial class MovieSceneEventPlayer
{
    private const string UI = "UI";
    private const int FlashPriority = 100;

    private readonly Dictionary<string, TweenUI_PlayerGroup> movieSceneMangedUITweenGroup = [];
    private UI_BossIntro? m_mapIntro;
    /// <summary>
    /// Set when an event blocks a layer or sub-layer, and cleared only by EnableAllInput.
    /// </summary>
    private bool m_hasBlockedInput;

    private static UIManager Screens => UIManager.instance;

    [MovieSceneEventFuncType("Shows a monster's name", UI)]
    public void UIBossIntro(uint id, float length)
    {
        if (Monster(id) is var monster && !monster.Exists())
            return;

        m_owner.StartBossIntroUI(monster);
        Later(length, m_owner.EndBossIntoUI);
    }

    [MovieSceneEventFuncType("Shows a map's name", UI)]
    public void UIMapIntro(int mapIndex, float duration)
    {
        if (SceneDataTable.instance.Get(mapIndex) is not { } scene)
            return;

        CloseMapIntro();
        // The timer below holds this local and not the field, so it closes its own banner. If one
        // opens at 0 for 5 seconds and another at 3, the timer at 5 finds the first and leaves the
        // second open.
        var banner = m_mapIntro = Screens.New<UI_BossIntro>();
        Screens.SetLayer(banner.uiFrame, UIFrame.Layer.MOVIE_SCENE, UIFrame.SubLayer.NONE);
        banner.SetBossName(scene.SceneName, scene.SceneSubName);
        banner.Open();
        Later(duration, () => Close(banner));
    }

    [MovieSceneEventFuncType("Brings in the letterbox bars", UI)]
    public void UICinemaMask_Open() => m_owner.StartCinemaMask();

    [MovieSceneEventFuncType("Takes the letterbox bars away", UI)]
    public void UICinemaMask_Close() => m_owner.EndCinemaMask();

    /// <summary>
    /// The hold is the delay before the closing fade: 0.5 in, 1 hold and 0.5 out take 2 seconds in
    /// all.
    /// </summary>
    [MovieSceneEventFuncType("Fades to a colour, holds it and fades back", UI)]
    public void UIFadeInOut(float inDuration, Ease inEase, float outDuration, Ease outEase, float holdDuration, Color color)
    {
        if (GameAppPrePlay.IsPrePlay || Screens.Flash(UIFrame.Layer.MOVIE_SCENE, color, inDuration, outDuration) is var flash && !flash.Exists())
            return;

        (flash.OpenParam.ease, flash.CloseParam.delay, flash.CloseParam.ease) = (inEase, holdDuration, outEase);
        Screens.UpdateSibling(flash.Owner, FlashPriority);
        // At once: a cut that starts covered must not show its first frame.
        flash.Stop();
        flash.Play();
    }

    [MovieSceneEventFuncType("Shows a row of the subtitle table", UI)]
    public void UISubtitle_Open(int subtitle)
    {
        // A line that is still fading out would take the new one with it.
        if (Screens.GetLoadedUI<UI_CinemaSubtitle>() is var line && line.Exists() && line.Closed)
            Screens.Delete<UI_CinemaSubtitle>();
        // A line that is not closing is left in place by the test above, and just gets the new
        // key.
        Screens.Open<UI_CinemaSubtitle>().SubtitleKey = subtitle;
    }

    [MovieSceneEventFuncType("Takes the subtitle away", UI)]
    public void UISubtitle_Close()
    {
        // Also a cleanup step, so it can run when no subtitle was opened.
        if (!GameAppPrePlay.IsPrePlay)
            Screens.Close<UI_CinemaSubtitle>();
    }

    [MovieSceneEventFuncType("Shows all layers and lets them take input", UI)]
    public void UIRestoreLayerAll()
    {
        Screens.OnLayerAll();
        Screens.OnSubLayerAll();
        EnableAllInput();
    }

    [MovieSceneEventFuncType("Shows or hides a layer", UI)]
    public void UILayerEnable(UIFrame.Layer layer, bool enable) => Screens.SetLayerOnOff(Screens.GetLayer(layer).rectTransform, enable);

    /// <summary>
    /// The sub-layer is looked up under the USER layer only.
    /// </summary>
    [MovieSceneEventFuncType("Shows or hides a sub-layer", UI)]
    public void UISubLayerEnable(UIFrame.SubLayer sublayer, bool enable) =>
        Screens.SetLayerOnOff(Screens.GetLayerTransform(UIFrame.Layer.USER, sublayer), enable);

    [MovieSceneEventFuncType("Lets a layer take input, or not", UI)]
    public void UILayerEventEnable(UIFrame.Layer layer, bool enable)
    {
        Screens.EnableLayerEvent(layer, enable);
        // The flag can only go up here. If two layers are blocked and one is opened again, it
        // stays set, because the other still needs the cleanup.
        m_hasBlockedInput |= !enable;
    }

    [MovieSceneEventFuncType("Lets a sub-layer take input, or not", UI)]
    public void UISubLayerEventEnable(UIFrame.SubLayer sublayer, bool enable)
    {
        Screens.EnableSubLayerEvent(sublayer, enable);
        m_hasBlockedInput |= !enable;
    }

    [MovieSceneEventFuncType("Counts down from at most 3", UI)]
    public void UICountDown_Open(int count) => Screens.Open<UI_CountDown>().StartCount(count, 0);

    [MovieSceneEventFuncType("Presents the two sides of an arena match", UI)]
    public void UIReadyArena_Open() => Screens.New<UI_ArenaReady>("UI_Arena_Ready").Open();

    /// <summary>
    /// The event counts in seconds and StartCount is given thousandths: 5 becomes 5000.
    /// </summary>
    [MovieSceneEventFuncType("Counts down the seconds to an arena match", UI)]
    public void UICountDownArena_Open(int count) => Screens.New<UI_WaitNextWave>("UI_CountDown_Arena").StartCount(count * 1000f);

    [MovieSceneEventFuncType("Does nothing: the arena shows its result itself", UI)]
    public void UIResultArena_Open(E_ARENA_MATCH_RESULT result, float delay) { }

    [MovieSceneEventFuncType("Does nothing: the arena shows its result itself", UI)]
    public void UIGameResultBattleArena_Open(E_ARENA_MATCH_RESULT result) { }

    [MovieSceneEventFuncType("Plays a template of UI tweens", ETC)]
    public void TweenUI_PlayerGroup_Open(string path, string name)
    {
        // A known name replays its group and the path is not read; the template is loaded only for
        // a new name.
        if (!movieSceneMangedUITweenGroup.TryGetValue(name, out var group))
        {
            if (GameResourceManager.instance.Load<SceneObject>(path) is var template && !template.Exists())
                return;

            group = movieSceneMangedUITweenGroup[name] = template.Copy(Screens.GetLayer(UIFrame.Layer.MOVIE_SCENE).Owner).GetOrAddComponent<TweenUI_PlayerGroup>();
            Screens.UpdateSibling(group.Owner, 0);
        }
        group.Play();
    }

    /// <summary>
    /// Takes null and banners already gone, so timers and the cleanup can call it without checking.
    /// </summary>
    private static void Close(UI_BossIntro? banner)
    {
        if (banner.Exists())
            banner.Close();
    }

    private void CloseMapIntro() => Close(m_mapIntro);

    private void RemoveUIAll()
    {
        // Drain empties only the copied list made here. The dictionary must be cleared separately,
        // or the next event with the same name would find a destroyed group and play it.
        Drain([.. movieSceneMangedUITweenGroup.Values], static group => group.Owner.Destroy());
        movieSceneMangedUITweenGroup.Clear();
    }

    private void RestoreLayerInput()
    {
        // EnableAllInput opens all layers at once, so it is left alone when no event here has
        // blocked one.
        if (m_hasBlockedInput)
            EnableAllInput();
    }

    private void EnableAllInput()
    {
        Screens.EnableLayerEventAll(true);
        Screens.EnableSubLayerEventAll(true);
        m_hasBlockedInput = false;
    }
}
