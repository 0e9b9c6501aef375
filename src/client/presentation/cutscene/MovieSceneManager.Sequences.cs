/*
 * Runs short presentations as coroutines: the public methods either start a routine or hand its
 * enumerator to the caller. Those that take over the view open a MovieSceneModeScope while they
 * last; the warp and the quest presentations first wait until no other movie mode is on. Fades of
 * the whole screen go through the shared m_screenFader, while a reward text uses the fader of its
 * own banner. Routines span many frames, so the boss and the reward banner are checked again with
 * Exists after a wait.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>Called while the screen is dark.</summary>
public delegate void OnFadeOutComplete();

// Short presentations that are written as code: intro, entrances, warp, banners and fades.
public sealed partial class MovieSceneManager
{
    private const float BannerSeconds = 2;
    private const float WarpFadeSeconds = 0.2f;
    /// <summary>
    /// The fade-in runs inside the text's time: a reward text stays 1.8 s from the start of its
    /// fade, then takes 0.3 s to clear, so each one needs about 2.1 s.
    /// </summary>
    private const float RewardFadeSeconds = 0.3f, RewardTextSeconds = 1.8f, RewardBackAlpha = 0.5f;
    private const float SkippedIntroSpeed = 1000;

    public void StartPlayIntro() => StartRoutine(CO_PlayIntro());

    /// <summary>
    /// Hurries the rig's transformer instead of stopping CO_PlayIntro, which still has to reach its
    /// own end to raise OnPlayerIntroEndedEvent.
    /// </summary>
    public void SkipFieldIntro()
    {
        if (Rig.Exists() && Rig.m_transformer.Exists())
            Rig.m_transformer.Speed *= SkippedIntroSpeed;
    }

    /// <summary>An entrance that holds nobody up, for dungeons in which others play too.</summary>
    public IEnumerator CO_MapObject_ShowUpSimple(MapObjectData mapObject)
    {
        if (mapObject.MapObject.Exists() && mapObject.MapObject.Get<MonsterObject>() is var monster && monster.Exists())
        {
            StartBossIntroUI(monster);
            monster.SetAiState(AIStateTypes.Attack);
        }
        yield return Wait.Seconds(BannerSeconds);
        EndMovieSceneUI();
    }

    public IEnumerator CO_PlayerWarp(Vector3 position, Vector3 angles)
    {
        yield return CoWaitForMode();
        using (new MovieSceneModeScope(UIFlag.ALL))
        {
            m_screenFader.SetFadeToBlack(WarpFadeSeconds, 1, 0);
            // The move waits for full black, or the jump of player and camera would be seen. The
            // camera comes second, because it goes behind the player's new place.
            yield return CoWaitWhile(() => m_screenFader.IsFading);
            if (PlayerController.TryGetCurrent(out var player))
                player.API_SetPosition(position, angles);
            PlaceCameraBehindPlayer();
            m_screenFader.SetFadeToClear(WarpFadeSeconds, 1);
        }
        // The scope is closed as soon as the clearing begins; a caller that yields on this routine
        // goes on only after the fade, one frame later.
        yield return CoWaitWhile(() => m_screenFader.IsFading);
        yield return null;
    }

    public void ShowUp_ConflictFieldBoss(LivingObject boss)
    {
        if (boss.Controllers?.BController is BossMonsterController)
            StartRoutine(CO_ShowUp_ConflictFieldBoss(boss));
    }

    /// <summary>
    /// Hands over a copy, since the routine reads the texts over several seconds, in which the
    /// caller may change its list.
    /// </summary>
    public void PlayLevelupRewardEffect(List<string> rewardTexts) => StartRoutine(CoPlayLevelupRewardEffect([.. rewardTexts]));

    public void PlayQuestGroupStartEvent(QuestProcess questProcess) => StartRoutine(CoPlayQuestGroupStartEvent(questProcess));

    public void PlayQuestReward(QuestProcess questProcess) => StartRoutine(CoPlayQuestReward(questProcess));

    /// <param name="lockAction">The player cannot act until the screen is clear again.</param>
    public void FadeOutInScreen(float fadeOutTime, float delayTime, float fadeInTime, float alpha, bool lockAction, OnFadeOutComplete? onFadeoutComplete)
    {
        StartRoutine(CO_FadeOutInScreen());

        IEnumerator CO_FadeOutInScreen()
        {
            if (lockAction)
            {
                LockPlayerAction(true);
                // Set at once: the call in the dark may load a scene, which stops this routine.
                m_screenFader.OnFadeEnd = static () => LockPlayerAction(false);
            }
            m_screenFader.SetFadeToBlack(fadeOutTime, alpha, 0);
            // With 0.5 s of fade and 1 s of delay the callback comes after 1.5 s, when the fade is
            // over. Guard logs its exception, so the fade-in below still follows.
            yield return Wait.Seconds(fadeOutTime + delayTime);
            if (onFadeoutComplete is not null)
                Guard(onFadeoutComplete.Invoke);
            m_screenFader.SetFadeToClear(fadeInTime, alpha);
        }
    }

    /// <summary>Covers the screen, for the next scene to fade in from.</summary>
    public void SetToBlack() => m_screenFader.SetToBlack();

    private static void LockPlayerAction(bool isLocked)
    {
        if (Player.Exists())
            Player.LivingData.ActionLock.Lock(ActionLockType.Movie, isLocked);
    }

    /// <summary>Unlike <see cref="Wait.While"/>, it takes no frame when the condition does not hold.</summary>
    private static IEnumerator CoWaitWhile(Func<bool> condition)
    {
        while (condition())
            yield return null;
    }

    private IEnumerator CoWaitForMode() => CoWaitWhile(() => IsMovieSceneMode);

    private IEnumerator CO_PlayIntro()
    {
        yield return CoWaitWhile(static () => !SceneManager.instance.IsSceneDataLoaded);
        using (new MovieSceneModeScope(UIFlag.ALL))
        {
            ShowWorldOnly();
            PlaceCameraBehindPlayer();
            // A missing rig ends the wait at once, so the intro's listeners are called even
            // without a camera.
            yield return CoWaitWhile(static () => Rig.Exists() && Rig.m_cameraAnimatorScene);
        }
        OnPlayerIntroEndedEvent.DoEach();
        OnPlayerIntroEndedEvent.Clear();
    }

    private static IEnumerator CO_ShowUp_ConflictFieldBoss(LivingObject boss)
    {
        var animation = boss.Controllers.AnimationController;
        boss.SetAiState(AIStateTypes.BossShowUp);
        yield return null;
        // The clip's length is read only after a frame and the transition; before that the
        // animator could still report the clip that the boss played earlier.
        yield return new WaitForTransition(animation.Animator);
        yield return Wait.Seconds(animation.GetCurrentClipLength());
        if (boss.Exists())
            animation.SetAnimState(AnimState.ExitBossShowUp);
    }

    private static IEnumerator CoPlayLevelupRewardEffect(string[] rewardTexts)
    {
        foreach (var text in rewardTexts)
        {
            yield return CoWaitWhile(static () => !GameApp.instance.OpeningQueue.IsClear || !UIManager.instance.IsOnLayer(UIFrame.Layer.USER, UIFrame.SubLayer.ETC));
            var banner = UIManager.instance.New<UI_LevelupReward>();
            banner.SetText(text);
            banner.Fader.SetFadeToBlack(RewardFadeSeconds, RewardBackAlpha, 0);
            yield return Wait.Seconds(RewardTextSeconds);
            // A banner that was closed from elsewhere ends the whole series: the texts that follow
            // are not shown.
            if (!banner.Exists())
                yield break;

            banner.Fader.SetFadeToClear(RewardFadeSeconds, RewardBackAlpha);
            yield return Wait.Seconds(RewardFadeSeconds);
            banner.Close();
        }
    }

    private IEnumerator CoPlayQuestGroupStartEvent(QuestProcess questProcess)
    {
        yield return CoWaitForMode();
        using (new MovieSceneModeScope(UIFlag.ALL))
        {
            ShowWorldOnly();
            var banner = UIManager.instance.New<UI_QuestStart>("Quest/UI_QuestStart");
            banner.QuestGroupNameText.Text = questProcess.ParentQuestGroup.QuestGroupData.QuestGroupName;
            banner.Open();
            yield return Wait.Seconds(BannerSeconds);
            banner.Close();
            // Keeps the scope open until the banner is really gone, so that the other UI does not
            // come back while it closes.
            yield return CoWaitWhile(() => banner.Exists());
        }

        // What the quest says takes the place of the quests' panel, which has just come back.
        QuestManager.instance.UpdateQuestEvent();
    }

    private IEnumerator CoPlayQuestReward(QuestProcess questProcess)
    {
        yield return CoWaitForMode();
        using var mode = new MovieSceneModeScope(UIFlag.ALL);
        ShowWorldOnly();
        var (quests, group) = (QuestManager.instance, questProcess.ParentQuestGroup);
        // Without a reward packet no screen is opened here, and the wait below ends as soon as
        // IsQuestRewardEvent is false. The scope lasts to the end of the method.
        if (group.m_completeRewardPacket is { } reward && quests.GetUIQuestReward(true) is var screen && screen.Exists())
            screen.Show(group, reward);
        yield return CoWaitWhile(() => quests.IsQuestRewardEvent);
    }
}
