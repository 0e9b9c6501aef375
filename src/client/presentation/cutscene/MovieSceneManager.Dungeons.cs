/*
 * Runs the end of a dungeon as a chain of coroutines. CO_DungeonComplete locks the input, plays
 * the slow motion through CO_PreDungeonComplete, lets quest events and speech finish in dungeons
 * and raids, and hands over to CO_PostDungeonComplete for the pose, the freezing of the player and
 * the result. CO_SpecialDungeonFail is the path for a failure and shares the outro camera and the
 * challenge result with the other. The steps depend on shared state: the cut-scene flag, which
 * scopes raise and lower, the slow motion, and the main light, which tells CoShowResult while
 * still on that the ending light has to be placed.
 */
using System.Collections;
using System.Numerics;
using Engine;
using QuestEventState = QuestManager.QuestEventState;

// How a dungeon ends: slow motion, the hero's pose under a light of his own and the result; or a failure.
public sealed partial class MovieSceneManager
{
    private const float FinishSlowScale = 0.08f, FinishSlowSeconds = 1;
    private const float FinishShakeSeconds = 0.15f;
    private const float ResultDelay = 0.2f, AutoReturnDelay = 3;
    private const float FailureDelay = 2, FailureAlertSeconds = 3;
    private const string EndingLightPath = "Ani/Select/Character_Ending_Light";
    private const string ReviveEffect = "FX_CharreviveSpe_01";
    private const string WonSound = "UI#Message#Won";

    private static readonly Vector3 FinishShake = new(0.3f, 0.3f, 0);

    /// <summary>One that is held back until the player has left the raid does not count.</summary>
    private static bool IsQuestEventStarting => QuestManager.instance.CurQuestEvent is not null
        && !(QuestManager.instance.IsPause && QuestManager.instance.CurQuestEventState == QuestEventState.None) && QuestManager.instance.CurQuestEventState is not
        (QuestEventState.CompleteRewardEvent or QuestEventState.CompleteTalkEvent or QuestEventState.CompleteTalkAndRewardEvent);

    public void PlayDungeonComplete(bool hideActionButtons) => StartRoutine(CO_DungeonComplete(true, hideActionButtons));

    public IEnumerator CO_DungeonComplete(bool playerEndingState, bool hideActionButtons)
    {
        // Kept in a local so that the finally block unlocks the same object that was locked here,
        // provided it still exists.
        var input = InputManager.instance;
        input.Lock();
        try
        {
            DisableCameraTouch();
            yield return CO_PreDungeonComplete(FinishSlowScale, FinishSlowSeconds);
            UI_Exit_Popup.Withdraw();
            if (SceneManager.instance.IsDungeonScene() || SceneManager.instance.IsRaidTypeScene())
            {
                // Other kinds of scene skip this block and go straight on to the pose. Speech is
                // checked after the quest event has passed, so lines that the event brings up are
                // waited for too.
                CloseUIForDungeonComplete();
                yield return CoWaitWhile(static () => IsQuestEventStarting);
                yield return CoWaitWhile(static () => EventSayManager.instance.IsShowEventSay);
            }
            yield return CO_PostDungeonComplete(playerEndingState, hideActionButtons);
        }
        finally
        {
            if (input.Exists())
                input.Unlock();
        }
    }

    public IEnumerator CO_PreDungeonComplete(float slowScale, float slowTime)
    {
        yield return null;
        if (Player.Exists())
            SceneManager.instance.OnReviveCharacter((int)Player.LivingData.Health.Value);
        // The raw scope below lowers the flag without asking who raised it, so another
        // presentation must have ended before it is entered. An open player info screen is waited
        // for as well.
        yield return CoWaitWhile(() => IsMovieSceneMode || PacketFlow.TryGetScreen<UI_Friend_PlayerInfo>(out var info) && info.Owner.Active);

        // Raises the flag alone: input, quests and camera are left as they are. It lasts to the
        // end of this method, so through the whole slow motion.
        using var mode = new MovieSceneModeRawScope();
        m_slowMotion.StartSlowMotion(slowScale, slowTime);
        // Held in a local so that the wait below cannot lead to the unlocking of another rig than
        // the one used here.
        var rig = Rig;
        if (rig.Exists() && rig.m_tweenShakeController.Exists())
        {
            rig.API_LockShaker();
            rig.m_tweenShakeController.DOShakePositionSimple(FinishShakeSeconds, FinishShake).Eased(Ease.InExpo);
        }
        yield return CoWaitWhile(() => m_slowMotion.IsSlowMotion);
        if (rig.Exists())
            rig.API_UnlockShaker();
    }

    public IEnumerator CO_PostDungeonComplete(bool playerEndingState, bool hideActionButtons)
    {
        yield return null;
        yield return CoWaitForMode();
        HideSquad();
        // With false, navigation is not stopped here; StopPlayerForResult still does it after the
        // pose.
        if (playerEndingState && PlayerController.TryGetCurrent(out var player))
            player.StopNavigation();

        // Stays over the screen from before the pose until the result steps have finished,
        // including the delay before an automatic return.
        var blocker = CreateClickBlocker();
        try
        {
            if (hideActionButtons)
                SetActionButtonsHide();
            // The pose must come before StopPlayerForResult: its scope gives input and camera
            // touch back when it ends, which would undo part of that freeze.
            yield return CoEndingPose();
            StopPlayerForResult();
            yield return CoShowResultEffect();
            // Without the network the sequence ends after the effect, and no result screen is
            // opened.
            if (NetworkManager.instance.Enabled)
                yield return CoShowResult();
        }
        finally
        {
            blocker.Destroy();
        }
        yield return null;
    }

    public IEnumerator CO_SpecialDungeonFail(int playerDeadCount)
    {
        SceneManager.instance.Start_DungeonAbort();
        UI_Exit_Popup.Withdraw();
        // Without a controller or a living object for the player the failure scene is left out,
        // and the result follows at once.
        if (PlayerController.TryGetCurrent(out var controller) && Player is var player && player.Exists())
        {
            controller.StopNavigation();
            // One death is enough to count as fallen, and so is a player who is in the Die state
            // while the count is still 0. With count 0 and any other state, it is the time that
            // ran out.
            yield return CoFailure(player, hasFallen: playerDeadCount >= 1 || player.CompareAIState(AIStateTypes.Die));
        }
        // Taken after CoFailure, whose cut-scene scope unlocks the input as it ends. Nothing here
        // releases it again.
        new CommandLock().Lock(leavesInput: true);
        ShowChallengeResult();
        yield return null;
    }

    public void CloseUIForDungeonComplete()
    {
        var screens = UIManager.instance;
        screens.Delete<UI_TitleInfoPopup>();
        screens.Delete<UI_VigorReset>();
        screens.Delete<UI_CharacterBattleInfo>();
        screens.Delete<UI_Configuration>();
    }

    public void SetActionButtonsHide()
    {
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.SetActionButtonsHide();
        if (PacketFlow.TryGetScreen<DirectionPadTouchArea>(out var pad))
            pad.SetEnablePad(false);
    }

    public void OffMainLightAndCreateCharacterFocusLight(SceneObject target)
    {
        if (MainLight.Exists())
            MainLight.Owner.Active = false;
        if (GameResourceManager.instance.Load<SceneObject>(EndingLightPath) is var template && !template.Exists())
            return;

        // The copy takes the target's place and rotation once and is not attached to it, so it
        // does not follow if the target moves.
        var light = template.Copy();
        (light.Position, light.Rotation) = (target.Position, target.Rotation);
    }

    private static void DisableCameraTouch()
    {
        if (Rig.Exists())
            Rig.API_TouchEnable(false);
    }

    /// <summary>The boss lies where the player takes his pose, and is often larger than he.</summary>
    private static void HideFallen()
    {
        foreach (var monster in MonsterManager.instance.MonstersByFieldObjectID.Values)
        {
            if (!monster.Exists() || !monster.IsDie() || !monster.BaseObject.Exists())
                continue;

            // The balloon is taken away separately from the hidden object.
            monster.BaseObject.Active = false;
            if (monster.SpeechBalloon.Exists())
                monster.SpeechBalloon.Pop();
        }
    }

    private static void HideSquad()
    {
        // Without a squad this returns before the bots are reached, so their rendering stays as it
        // was.
        if (PartyManager.instance.PlayerSquad is not { } squad)
            return;

        foreach (var member in squad.MemberList)
        {
            if (member.Exists() && member != Player)
                member.Owner.Active = false;
        }
        BotManager.instance.ChangeRenderingAll(false);
    }

    private static SceneObject CreateClickBlocker()
    {
        // The image is fully transparent: it is there to take clicks, not to be seen.
        var blocker = new SceneObject("UI_DungeonCompleteBackground", UIManager.instance.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET).Owner);
        Box.Of(blocker).Cover();
        blocker.Add<Image>().Color = Color.Clear;
        return blocker;
    }

    private static void PlayOutroCamera()
    {
        if (!Rig.Exists())
            return;

        Rig.API_SetMovieScenePosition(true);
        Rig.API_SetTriggerOfTransformer(AnimatorHash.Outro);
    }

    private IEnumerator CoEndingPose()
    {
        if (Player is var player && !player.Exists())
            yield break;

        // Pauses quests during the pose. Leaving the scope resumes them and shows a level-up that
        // was held back, which is why CoShowResult waits for that effect.
        using var mode = new MovieSceneModeScope(UIFlag.QUEST);
        HideFallen();
        player.SetAiState(AIStateTypes.Ending);
        // A camera move left over from cut-scene events would otherwise pull against the outro
        // camera.
        Tweens.StopTagged(nameof(MovieSceneEventPlayer.CamPosition));
        PlayOutroCamera();
        // The same light falls on his figure in the bag.
        if (!OpeningQueue.IsPlayScreenCovered)
            OffMainLightAndCreateCharacterFocusLight(player.Owner);
        // The pose lasts until something else takes the player out of the Ending state; this
        // routine does not end it itself.
        yield return CoWaitWhile(() => player.CompareAIState(AIStateTypes.Ending));
        player.Controllers.AnimationController.SetAnimState(AnimState.StandIdle);
        yield return CoWaitWhile(() => m_slowMotion.IsSlowMotion);
    }

    private static void StopPlayerForResult()
    {
        // Switched off a second time because the end of the pose's cut-scene mode has switched it
        // on.
        DisableCameraTouch();
        // Without his AI he would repeat for ever what a key begins behind the result. The next map sets him free.
        new CommandLock().Lock(leavesInput: true);
        QuestManager.instance.ForceHideUI_QuestPartyList();
        if (!PlayerController.TryGetCurrent(out var player))
            return;

        player.StopNavigation_AutoPosition();
        player.StopAIFunction();
    }

    private static IEnumerator CoShowResultEffect()
    {
        // Scenes other than the sanctum and the special dungeon have no effect here, just a pause
        // of 0.2 seconds.
        var isSanctum = SceneManager.instance.IsEternalSanctumScene();
        if (!isSanctum && !SceneManager.instance.IsSpecialDungeonScene())
        {
            yield return Wait.Seconds(ResultDelay);
            yield break;
        }

        var effect = UIManager.instance.Open<UI_DailyDungeon_Result>();
        effect.SetResult(true);
        // The clear message names the floor and its attribute. An attribute without a table row
        // falls back to the text Tower_NoAttribute, so the message can still be built.
        if (isSanctum && UserDataStorage.EternalSanctumInfo.Value.GetFloorData() is { } floor)
        {
            var texts = TextDataTable.instance;
            var attribute = AttributeInfoDataTable.instance.GetItemFromPool((int)floor.attribute_type) is { } row ? (TextEnum)row.NameTextIndex : TextEnum.Tower_NoAttribute;
            effect.SetClearMessage(texts.GetTextFormat(TextEnum.UI_DailyDungeon_Result_13000002, floor.UIOrder, texts.GetText(attribute)));
        }
        yield return CoWaitWhile(() => effect.Exists());
    }

    private static IEnumerator CoShowResult()
    {
        // The last blow, or the reward, may have brought a new level. And each way out of the result would close what the player is growing.
        yield return CoWaitWhile(static () => CharacterManager.instance.IsLevelUpShown || OpeningQueue.HasUnfinishedWork);
        // A main light that is still on means the pose left the ending light out, for example
        // because a screen covered the play; it is made up for here.
        if (MainLight.Exists() && MainLight.Owner.Active && Player.Exists())
            instance.OffMainLightAndCreateCharacterFocusLight(Player.Owner);
        if (!SceneManager.instance.IsDungeonScene())
        {
            ShowChallengeResult();
            yield break;
        }

        if (!PacketFlow.TryGetScreen<UI_GameResult_Dungeon>(out var result))
            yield break;

        UIManager.instance.OnOpenUi.DoEach("UI_GameResult_Dungeon(Clone)");
        result.Open();
        UISystemSound.Play(WonSound);
        EquipDirectlyManager.instance.ShowCandidate();
        // A repeated dungeon goes on by itself.
        var quests = QuestManager.instance;
        // Going on by itself takes all three: a quest group to repeat, AutoRepeat at none, and a
        // player who was in auto play. Otherwise the result stays until it is closed by other
        // means.
        if (quests.AutoRepeatQuestGroupIndex == 0 || quests.AutoRepeat != QuestManager.AutoRepeatState.none
            || !PlayerController.TryGetCurrent(out var player) || !player.WasAutoPlay)
            yield break;

        // The result may be closed during these 3 seconds, so its existence is checked again
        // afterwards.
        yield return Wait.Seconds(AutoReturnDelay);
        // Who waits for a match is asked before that ends, and may be away.
        if (result.Exists() && !PartyMatchingManager.instance.IsPartyMatching)
            result.OnGotoField();
    }

    /// <summary>These screens were made, hidden, when the server's result came.</summary>
    private static void ShowChallengeResult()
    {
        // In a scene of neither kind nothing is shown.
        if (SceneManager.instance.IsSpecialDungeonScene())
            UIManager.instance.GetLoadedUI<UI_GameResult_SpecialDungeon>().ShowIf(true);
        else if (SceneManager.instance.IsEternalSanctumScene())
            UIManager.instance.GetLoadedUI<UI_GameResult_EternalSanctum>().ShowIf(true);
    }

    /// <param name="hasFallen">Else the time has run out.</param>
    private static IEnumerator CoFailure(CharacterObject player, bool hasFallen)
    {
        // The fallen player is left in view for 2 seconds before cut-scene mode begins; when time
        // has run out the mode begins at once.
        if (hasFallen)
            yield return Wait.Seconds(FailureDelay);

        // NONE leaves quests unpaused, unlike the winning pose. The scope also covers the camera
        // move and the revival below.
        using var mode = new MovieSceneModeScope(UIFlag.NONE);
        if (hasFallen)
        {
            MonsterManager.instance.DieAllMonster();
            yield return Wait.Seconds(ResultDelay);
        }
        else
        {
            MonsterManager.instance.StunAllMonster();
            var text = TextDataTable.instance.GetText(TextEnum.UI_SystemMessage_Alert_17004688);
            UIManager.instance.GetOrNew<UI_SystemMessage_Alert>(enable: true).Show(text, FailureAlertSeconds);
            // The wait is as long as the alert is shown, so the outro camera starts about 3
            // seconds in; for a fallen player it starts after 2 + 0.2 seconds.
            yield return Wait.Seconds(FailureAlertSeconds);
        }

        PlayOutroCamera();
        player.SetAiState(AIStateTypes.MovieSceneWait);
        if (!hasFallen)
            yield break;

        // Reached by a fallen player alone; one who ran out of time keeps the waiting state set
        // above.
        EffectManager.instance.CreateEffectAsync(ReviveEffect, player, player.Owner);
        SceneManager.instance.OnReviveCharacter(0);
    }
}
