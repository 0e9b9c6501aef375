/*
 * Plays the end of a run as one coroutine, started by Enter when the finish phase comes with a
 * known result. CoPlayEnding clears the screen, then waits in turn for the cut-scene, the victory
 * scene or the fall of the party, and the banner, before it opens the reward. The result is handed
 * from step to step, but the reward, rating and members are read at the end, so the run must not
 * be reset in between. Derived raids change the banner and the reward through the virtual members.
 */
using System.Collections;
using Engine;

// From the last blow to the reward screen, which leads out.
public partial class PartyRaidController
{
    /// <summary>
    /// Both waiting loops look this often, so a step may go on up to a tenth of a second late.
    /// </summary>
    private const float SecondsToLookAgain = 0.1f;

    /// <summary>
    /// False in the guild's tower, which therefore goes from the cut-scene straight on to the
    /// reward.
    /// </summary>
    protected virtual bool HasBanner => Scenes.IsDungeonPartyRaidScene();

    private IEnumerator CoPlayEnding(PartyRaidResult raidResult)
    {
        QuestManager.instance.ClearUserTargetQuest();
        CommandLock.DropTargets();
        HideScreens();
        // So that the others who have fallen keep their models.
        if (raidResult != PartyRaidResult.CLEARED && CharacterManager.instance.CharacterViewAgent is var view && view.Exists())
            view.SphereCol.Enabled = false;

        yield return CoPlayEndingCutscene(raidResult);
        if (raidResult == PartyRaidResult.CLEARED)
            yield return MovieSceneManager.instance.CO_DungeonComplete(playerEndingState: true, hideActionButtons: true);
        else
            yield return CoPlayEndingPlayerAllDie();
        yield return CoPlayEndingUIResult(raidResult);
        ShowReward(raidResult);
    }

    /// <summary>Also at the end of other raids.</summary>
    internal static void HideScreens()
    {
        UI_Exit_Popup.Withdraw();
        // The popups are deleted, while the screens below are just switched off and can be shown
        // again.
        Screens.Delete<UI_GameResult_Popup>();
        Screens.Delete<UI_Purchase_Popup>();
        Hide<UI_PlayActionButtons>();
        Hide<UI_PlayButtonSystem>();
        Hide<UI_TargetingGuide>();
        Hide<UI_QuestPartyList>();
        Hide<UI_DungeonPartyRaidRadar>();
        Hide<UI_BattleStatus>();
        Hide<DirectionPadTouchArea>();
        Hide<UI_Chat>();
        Hide<UI_ChatSimple>();
        Hide<UI_Chat_QuickChat>();
        Hide<UI_Chat_QuickPartyPR>();

        static void Hide<T>() where T : UIBase => Screens.GetLoadedUI<T>().ShowIf(false);
    }

    /// <summary>Goes on at once when there is nothing to play, as then nobody would tell of its end.</summary>
    private IEnumerator CoPlayEndingCutscene(PartyRaidResult raidResult)
    {
        // Missing raid data or any other result gives null, which becomes 0 below and means no
        // cut-scene.
        var index = raidResult switch
        {
            PartyRaidResult.CLEARED => DataSource?.PartyRaidData?.CutsceneVictory,
            PartyRaidResult.FAILED_ALL_DIE => DataSource?.PartyRaidData?.CutsceneDefeat,
            PartyRaidResult.FAILED_TIME_OUT => DataSource?.PartyRaidData?.CutsceneTimeover,
            _ => null,
        };
        var isOver = false;
        if (!PlayMovieScene(index ?? 0, MovieSceneManager.PlayMode.StopAndPlay, _ => isOver = true))
            yield break;
        // The second condition ends the wait if the film stops without calling back.
        while (!isOver && MovieSceneManager.instance.IsPlaying)
            yield return Wait.Seconds(SecondsToLookAgain);
    }

    private static IEnumerator CoPlayEndingPlayerAllDie()
    {
        // The own player is appended to the others and may be null, which the check below catches.
        // Those already dead are passed over.
        foreach (var character in CharacterManager.instance.NetPlayers.Append(Player))
        {
            if (character.Exists() && !character.CompareAIState(AIStateTypes.Die))
                character.Controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Die, false, false);
        }
        yield return null;
    }

    private IEnumerator CoPlayEndingUIResult(PartyRaidResult raidResult)
    {
        if (!HasBanner)
            yield break;

        var isOver = false;
        var banner = Screens.New<UI_DungeonPartyRaidResult>();
        // Subscribed before the banner is filled, so that a completion during UpdateView is not
        // missed; the loop below has no other way out.
        banner.Completed.Add(() => isOver = true);
        ShowBanner(banner, raidResult);
        while (!isOver)
            yield return Wait.Seconds(SecondsToLookAgain);
        Screens.Delete<UI_DungeonPartyRaidResult>();
    }

    protected virtual void ShowBanner(UI_DungeonPartyRaidResult banner, PartyRaidResult result) => banner.UpdateView(result, DataSource?.PartyRaidData?.BossGrade ?? default);

    /// <summary>
    /// The tower's screen gets no icon. In any other scene nothing opens, so a raid played
    /// elsewhere must override this.
    /// </summary>
    protected virtual void ShowReward(PartyRaidResult raidResult)
    {
        if (Scenes.IsDungeonPartyRaidScene())
            Screens.New<UI_DungeonPartyRaidResultReward>().UpdateView(new(Members.Ranked, ResultInfo.Reward, ResultInfo.Rating, raidResult, ResultInfo.GetPlayTimeString())
            {
                Icon = DataSource?.PartyRaidData?.BossGrade.ToBossGradeSprite(),
            });
        else if (Scenes.IsEternalSanctumGuildScene())
            Screens.New<UI_EternalSanctum_Reward>().UpdateView(new(Members.Ranked, ResultInfo.Reward, ResultInfo.Rating, raidResult, ResultInfo.GetPlayTimeString()));
    }
}
