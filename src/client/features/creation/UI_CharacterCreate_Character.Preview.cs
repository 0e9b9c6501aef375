/*
 * Puts the selected figure on the stage, dresses it in the chosen outfit and lets it introduce
 * itself. UpdateView_PreviewSystem places the figure and camera, then starts one introduction
 * routine: a film for a class, a gesture for a character, or plain idling. That routine ends by
 * draining the preload queue, which GeneratePreloadQueue must have filled for the realm. Film
 * resources are shared through Model.MovieSceneResources, where the preloading puts them and the
 * film routine looks them up.
 */
using System.Collections;
using Engine;

// The figure on the stage: its outfits, how it introduces itself, and what is loaded ahead for all classes of the realm.
public sealed partial class UI_CharacterCreate_Character
{
    private readonly Queue<CharacterDataRecord> m_loadCharacterQueue = [];
    private List<CharacterPreviewData> m_characterPreviewDataList = [];
    /// <summary>
    /// Remembered so that OnClick_Create can hand the outfit on to the customisation screen.
    /// </summary>
    private int m_lastPreviewIndex;
    /// <summary>
    /// Kept so that a new preview can stop the introduction that is still waiting or playing for
    /// the previous figure.
    /// </summary>
    private Routine? m_introduction;

    /// <summary>One for each outfit.</summary>
    public SceneObject[] m_previewSelects = [];

    /// <summary>Has the player hear from the stage of a realm.</summary>
    public static void PlaceListener(int realm)
    {
        // Both the scene and the place are checked before anything changes, so the listener is not
        // detached without having a place to go.
        if (SceneManager.instance.SceneInfo is var scene && !scene.Exists() || Main_CreateCharacter.Instance.Locations.GetAudioListenerLocation(realm) is var place && !place.Exists())
            return;

        scene.AudioListnerAttachMode = SceneInfoObject.AudioListnerAttachModes.None;
        scene.SetAudioListenerTransform(place.Position, place.Rotation);
    }

    /// <summary>Takes the outfits of a class; a character wears its own things.</summary>
    public void SetCharacterPreviewData(CharacterObjectData? character, int characterIndex) =>
        m_characterPreviewDataList = character is null ? CharacterPreviewDataTable.instance.GetItemsAtCharIndex(characterIndex) ?? [] : [];

    public void OnClick_PreviewSet(int outfit) => PreviewSet(outfit, UI_CharacterCreate.INVALID_INDEX, UI_CharacterCreate.INVALID_INDEX);

    /// <param name="characterIndex">−1 for the class on the stage.</param>
    public void PreviewSet(int outfit, int characterIndex, long characterNumber)
    {
        // The list is empty for an existing character, so neither its clothes nor the outfit marks
        // are touched.
        if (m_characterPreviewDataList.Count == 0)
            return;

        if (characterIndex == UI_CharacterCreate.INVALID_INDEX)
            characterIndex = m_parent.SelectedCharacterIndex;
        // A figure that is not there skips the dressing alone; the outfit is still remembered and
        // marked below.
        if (Model.GetCharacterObject(characterIndex, characterNumber) is var figure && figure.Exists() && figure.CharacterData is { Record: { } record } data)
        {
            UI_CharacterCreate.Equip(data, m_characterPreviewDataList.ElementAtOrDefault(outfit));
            var looks = figure.Appearance.CharacterData;
            // The part names must be up to date before the parts are rebuilt from them, and the
            // colours follow so that they land on the new parts.
            looks.PartNameInfo.UpdateData(data);
            figure.UpdateCharacterParts(useHighQualityModel: true, isCreate: false);
            looks.SetEyeColor(record.RefEyeColorIndex, forceUpdate: true);
            looks.SetSkinColor(record.RefSkinColorIndex, forceUpdate: true);
            looks.SetHairColor(record.RefHairColorIndex);
        }
        PreviewSetIcons(outfit);
    }

    public void PreviewSetIcons(int outfit)
    {
        m_lastPreviewIndex = outfit;
        // An index outside the array, such as −1, switches every mark off.
        foreach (var (i, mark) in m_previewSelects.Index())
            mark.Active = i == outfit;
    }

    public void SetStandIdleTrigger(CharacterObject? figure)
    {
        if (!figure.Exists())
            return;

        figure.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
        // Running effects and those still waiting to be created are both stopped, otherwise a
        // delayed one would appear on the idle figure. The effects of the equipment are brought
        // back last, since stopping comes first.
        figure.Controllers.EffectController?.StopAll();
        EffectManager.instance.StopAllDelayCreations();
        figure.UpdateEquipEffect();
    }

    /// <param name="setPreviewSystem">The camera turns to the figure anew.</param>
    /// <param name="playSelectAnimation">The figure introduces itself: a class by its film, a character by a gesture.</param>
    public void UpdateView_PreviewSystem(
        int realm, int characterIndex, long characterNumber, bool setPreviewSystem, bool playSelectAnimation, bool skillAnimationOn, bool isCreated)
    {
        var (rig, stage) = (CameraController.instance, Main_CreateCharacter.Instance);
        if (setPreviewSystem)
        {
            CrashReporter.instance.Log("PreviewController.Disable : UI_CharacterCreate.UpdateView_PreviewSystem");
            Preview.Disable();
            rig.API_StartMovieSceneMode(CameraController.MovieSceneModeType.CharacterCreate);
        }

        var figure = Model.GetCharacterObject(characterIndex, characterNumber);
        // A skill preview keeps its position here; SetSkillAnimationAndUI has already placed the
        // figure before starting it.
        if (!skillAnimationOn)
            m_parent.SetCharacterPosition(realm, figure);
        // The player is set before the check for existence, so a missing figure also replaces the
        // previous one here and in the scene.
        CharacterManager.instance.SetPlayer(figure);
        if (SceneManager.instance.SceneInfo is var scene && scene.Exists())
            scene.playerCharacter = figure;
        PlaceListener(realm);
        m_parent.HideCharacterObjects(characterIndex, characterNumber);
        if (!figure.Exists())
            return;

        rig.ChangePlayer(figure.Controllers.BController);
        // Without a new preview the work ends here: the figure is placed and followed, but the
        // style, the camera rotation and a running introduction stay as they are.
        if (!setPreviewSystem)
            return;

        SetStandIdleTrigger(figure);
        var style = (isCreated ? stage.PreviewStyles.GetPreviewStyle(characterIndex) : stage.PreviewStyles.GetPreviewStyle_Preview(characterIndex)) ?? new PreviewStyles();
        style.SkillCameraPos = stage.Locations.GetSkillCameraLocation(realm);
        if (!isCreated)
            style.AllowTraceCamera = false;

        CrashReporter.instance.Log("PreviewController.Enable : UICharacterCreate.UpdateView_PreviewSystem");
        var camera = stage.CameraObject;
        camera.LocalRotation = System.Numerics.Quaternion.Identity;
        Preview.DefaultPreview(figure.Owner, camera, rig.Owner, style);
        // Stopped before a new routine starts, as the old one could otherwise enable the preview
        // of a figure that is no longer selected.
        StopRoutine(m_introduction);
        if (playSelectAnimation && !isCreated)
        {
            Preview.Enable(figure.Owner, camera, rig.Owner, style, AnimState.StandIdle, skillAnimationOn, showPets: true);
            // A missing record gives film 0. WaitForFilm and CO_WaitAndPlayMovieScene both check
            // the film table, so an index without an entry there plays nothing.
            var film = CharacterDataTable.instance.GetItemFromPool(characterIndex)?.RefPreviewMovieScene ?? 0;
            m_introduction = StartRoutine(CO_WaitAndPlayMovieScene(film, FindResource(characterIndex)));
            return;
        }

        // What is left here is a created character, or a class that does not introduce itself. A
        // character with an introduction plays EmotionSelect02 behind a screen lock; the others
        // stand idle without a lock.
        var state = playSelectAnimation ? AnimState.EmotionSelect02 : AnimState.StandIdle;
        var preview = CO_WaitAndPlayAnimation(figure, camera, rig.Owner, style, state, skillAnimationOn);
        m_introduction = StartRoutine(playSelectAnimation ? UI_ScreenLock.Locked(preview, ScreenLockKeys.CHARACTER_PREVIEW_AMINATION_LOADING) : preview);
    }

    public void GeneratePreloadQueue(int realm)
    {
        // Emptied first, so classes left over from another realm are not loaded.
        m_loadCharacterQueue.Clear();
        // Any realm other than Realm1 uses the classes of Realm2.
        var classes = Model.GetRealmCharacterDatas(realm == SystemDefine.RealmID.Realm1 ? SystemDefine.RealmID.Realm1 : SystemDefine.RealmID.Realm2);
        foreach (var record in classes!.Values)
            m_loadCharacterQueue.Enqueue(record);
    }

    /// <summary>Loads what the previews of the next class need; false when there is none left.</summary>
    public bool PopAndProcessPreloadQueue()
    {
        if (!m_loadCharacterQueue.TryDequeue(out var record))
            return false;

        EffectManager.instance.PreLoadCharacterPreviewEffects(record.Index, LOAD_PRIORITY.IMMEDIATELY);
        GameResourceManager.instance.PreLoadCharacterPreviewResources(record.Index, LOAD_PRIORITY.IMMEDIATELY);
        CrashReporter.instance.Log(nameof(PopAndProcessPreloadQueue));
        // The result is true although no film is loaded here, because it reports that a class was
        // taken from the queue; false would end PopAndProcessPreloadQueueAll early.
        if (Model.MovieSceneResources.ContainsKey(record.Index))
            return true;

        CrashReporter.instance.Log($"PopAndProcessPreloadQueue Add: {record.RefPreviewMovieScene}");
        // Entered in the dictionary before loading starts, so a later pass does not load the same
        // film again. A resource found there may therefore be unfinished, which is why WaitForFilm
        // checks LoadCompleted.
        var resource = Model.MovieSceneResources[record.Index] = new() { DontRelease = true };
        MovieSceneManager.instance.LoadMovieSceneResources(record.RefPreviewMovieScene, resource, null);
        return true;
    }

    public void PopAndProcessPreloadQueueAll()
    {
        // Works through the whole queue without yielding, so the requests for the remaining
        // classes go out in a single frame.
        while (PopAndProcessPreloadQueue()) { }
    }

    /// <summary>
    /// Null is a valid answer: WaitForFilm then does not wait for the film's own resource. The log
    /// lists the classes that are loaded.
    /// </summary>
    private MovieSceneResouce? FindResource(int characterIndex)
    {
        if (Model.MovieSceneResources.TryGetValue(characterIndex, out var resource))
            return resource;

        CrashReporter.instance.Log($"can not find MovieSceneResources characterIndex{characterIndex}");
        foreach (var loaded in Model.MovieSceneResources.Keys)
            CrashReporter.instance.Log($"list: {loaded}");
        return null;
    }

    private IEnumerator CO_WaitAndPlayAnimation(CharacterObject figure, SceneObject camera, SceneObject container, PreviewStyles style, AnimState state, bool skillAnimationOn)
    {
        // Lets a frame pass between DefaultPreview and Enable. The other classes are queued for
        // loading only after this figure is on show, so they do not hold it up.
        yield return null;
        Preview.Enable(figure.Owner, camera, container, style, state, skillAnimationOn, showPets: true);
        PopAndProcessPreloadQueueAll();
    }

    private IEnumerator CO_WaitAndPlayMovieScene(int movieSceneIndex, MovieSceneResouce? resource)
    {
        CrashReporter.instance.Log($"CO_WaitAndPlayAnimation: {movieSceneIndex}");
        yield return UI_ScreenLock.Locked(WaitForFilm(movieSceneIndex, resource), ScreenLockKeys.CHARACTER_PREVIEW_MOVIE_SCENE_LOADING);
        // Checked after the wait, because the player may have gone to the realms while the film
        // was loading.
        if (!m_parent.IsAboutRealm && MovieSceneDataTable.instance.GetMovieSceneFromPool(movieSceneIndex) is not null)
        {
            var movies = MovieSceneManager.instance;
            // Removing first keeps a single subscription when an earlier film was cut off before
            // it completed.
            movies.OnMovieSceneComplete.Remove(OnEndingMovieComplete);
            movies.OnMovieSceneComplete.Add(OnEndingMovieComplete);
            movies.PlayMoveSceneDirectly(movieSceneIndex, resource);
        }
        PopAndProcessPreloadQueueAll();
    }

    private IEnumerator WaitForFilm(int movieSceneIndex, MovieSceneResouce? resource)
    {
        var hasFilm = MovieSceneDataTable.instance.GetMovieSceneFromPool(movieSceneIndex) is not null;
        // && binds before ||, so this waits while the film's resource is unfinished or while any
        // asynchronous load runs. A class without a film still waits for the second.
        while (hasFilm && resource is { LoadCompleted: false } || GameResourceManager.instance.IsAsyncLoadRunning)
            yield return null;

        if (GetSkillList(DisplaySkillType.Transform).Count > 0)
        {
            // A figure already in its second body is turned back first; otherwise the call below
            // would count as the press that ends the transformation. The setter also unsubscribes
            // from film events, so ListenToFilm(true) has to come after it.
            if (m_IsAwakenTransformation)
            {
                IsAwakenTransformation = false;
                yield return null;
            }
            ListenToFilm(true);
            yield return Co_SetTransformSkillAnimationAndUI(0, skip: false);
        }
        yield return null;
    }

    private void OnEndingMovieComplete(int movieSceneIndex)
    {
        // Unsubscribes at once, so each subscription answers one film, even if the figure is gone
        // by then.
        MovieSceneManager.instance.OnMovieSceneComplete.Remove(OnEndingMovieComplete);
        if (Figure is var figure && !figure.Exists())
            return;

        EffectManager.instance.StopAllDelayCreations();
        EffectManager.instance.StopAllCreateEffectWithDelay(figure);
        figure.Controllers.EffectController?.StopAll();
        // The film may have ended with the transformation already begun, so the second body is put
        // in place here.
        if (m_IsAwakenTransformation)
            ShowSecondBody(figure);
    }
}
