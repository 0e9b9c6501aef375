/*
 * Leads the player through the questions that stand before a change of scene and tells the caller
 * by a bool whether he is on his way. The AskToMoveScene overloads end in the longest one, which
 * refuses at once in battle or for the same scene, then offers a download, asks whether he wants
 * to go, or skips to what he would lose. AskWhatIsLost puts at most one further question and then
 * starts the move. The boxes answer later, so the result comes through the callback and not on
 * return. Two static helpers put the questions about matching and infiltration before other ways
 * out.
 */
using Engine;

// The player is asked before he moves, with whatever he would lose by it.
public sealed partial class SceneManager
{
    /// <summary>The words of the question; the usual ones when left empty.</summary>
    public sealed class JoinSceneAskArgs(string title = "", string sceneName = "") : JoinSceneArgs
    {
        public string title { get; set; } = title;
        public string sceneName { get; set; } = sceneName;

        /// <summary>He has said already that he wants to go, and is asked only about what he would lose. Outside the fields that is his run.</summary>
        public bool IsAgreed { get; init; }
    }

    public void AskToMoveScene(int sceneID, Action<bool> resultCallback) => AskToMoveScene(sceneID, new(), resultCallback);

    public void AskToMoveScene(int sceneID, JoinSceneAskArgs args, Action<bool> resultCallback) =>
        AskToMoveScene(SceneDataTable.instance.Get(sceneID), args, resultCallback, 0, checkSameScene: true);

    public void AskToMoveScene(SceneData sceneData, Action<bool> resultCallback) =>
        AskToMoveScene(sceneData, new(), resultCallback, 0, checkSameScene: true);

    /// <summary>
    /// For entering the current scene again. The false is handed down to GoToNextScene as well, so
    /// the move itself is told not to check either.
    /// </summary>
    public void AskToMoveSceneNoCheckSame(int sceneID, Action<bool> resultCallback) =>
        AskToMoveScene(SceneDataTable.instance.Get(sceneID), new(), resultCallback, 0, checkSameScene: false);

    /// <param name="resultCallback">Hears whether the player is on his way.</param>
    /// <param name="autoMoveTime">Seconds after which he goes without an answer; 0 waits for it.</param>
    public void AskToMoveScene(
        SceneData? targetSceneData, JoinSceneAskArgs args, Action<bool> resultCallback, float autoMoveTime, bool checkSameScene)
    {
        // An id that the table does not hold arrives here as null. The callback hears false and
        // args.result stays untouched, unlike in the two refusals below, which name their reason
        // there.
        if (targetSceneData is not { } target)
        {
            resultCallback(false);
            return;
        }
        if (CheckPlayerBattleMode())
        {
            args.result = JoinSceneArgs.Result.BattleMode;
            resultCallback(false);
            return;
        }
        if (checkSameScene && m_curSceneData?.SceneID == target.SceneID)
        {
            args.result = JoinSceneArgs.Result.SameScene;
            resultCallback(false);
            return;
        }

        // The defaults are written into the caller's own args, so an object used again for a
        // second scene would still show the name of the first.
        if (args.sceneName == "")
            args.sceneName = target.SceneName;
        if (args.title == "")
            args.title = TextEnum.PVP_OK.Text();
        // Comes before IsAgreed is looked at: a player who has already agreed is still asked about
        // a missing download, and then goes to the intro instead of the scene.
        if (AssetBundleCollector.instance.NeedToDownloadAssetBundles(target.SceneFileName))
            AskToDownload(args, resultCallback);
        else if (args.IsAgreed && IsFieldScene())
            AskWhatIsLost(target, args, resultCallback, autoMoveTime, checkSameScene);
        else
            AskToMove(target, args, resultCallback, autoMoveTime, checkSameScene);
    }

    /// <summary>Who waits for a match is asked whether he gives it up, and those who wait with him. So is an infiltrator, about his ticket.</summary>
    public static void CancelMatchingFirst(Action then)
    {
        // Matching outranks infiltration when both hold, for the text as for what OK does. On
        // Cancel nothing is run, so the caller gets no word of it.
        var isMatching = PartyMatchingManager.instance.IsPartyMatching;
        if (!isMatching && !instance.IsInfiltration)
        {
            then();
            return;
        }

        var box = UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, isMatching ? TextEnum.MESSAGE_SceneManager_13 : TextEnum.Infiltration_GiveUp);
        if (box.Exists())
            box.OnOK = isMatching ? () => PartyMatchingManager.instance.EndMatchFor(then) : then;
    }

    /// <summary>For ways out that have asked who stole in with others about their quest.</summary>
    public static void AskLoneInfiltratorFirst(Action then)
    {
        if (instance.IsInfiltratingAlone)
            CancelMatchingFirst(then);
        else
            then();
    }

    private void AskToDownload(JoinSceneAskArgs args, Action<bool> resultCallback) =>
        UI_BMessageBox.ShowOkCancel(args.title, TextEnum.UI_Message_AdditionAssetBundleDownload.Text(args.sceneName)).WhenClosed(answer =>
        {
            resultCallback(answer == DialogResults.Ok);
            if (answer == DialogResults.Ok)
                BackToIntro(true);
        });

    private void AskToMove(SceneData target, JoinSceneAskArgs args, Action<bool> resultCallback, float autoMoveTime, bool checkSameScene)
    {
        // The first match wins: a quest squad gets its own words even on a battlefield.
        var question = PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD ? TextEnum.MESSAGE_SceneManager_10
            : IsBattleFieldScene() ? TextEnum.BATTLEFIELD_MSG_69
            : TextEnum.MESSAGE_SceneManager_11;
        var box = AskYesNo(args.title, question.Text(args.sceneName));
        GoWithoutAnswer(box, autoMoveTime);
        box.WhenClosed(answer =>
        {
            if (answer == DialogResults.Ok)
                AskWhatIsLost(target, args, resultCallback, autoMoveTime, checkSameScene);
            else
                resultCallback(false);
        });
    }

    /// <summary>
    /// Counts down to OK, not to Cancel. With 0 or less, or without a box, nothing is set and the
    /// question waits.
    /// </summary>
    private static void GoWithoutAnswer(UI_BMessageBox box, float autoMoveTime)
    {
        if (autoMoveTime > 0 && box.Exists())
        {
            box.SetAutoCountDown(
                UI_BMessageBox.AutoCountDownType.OK,
                autoMoveTime,
                UI_BMessageBox.CountDownDisplayType.InButton,
                static seconds => seconds + TextDataTable.instance.GetText(TextEnum.AutoCountDown));
        }
    }

    /// <summary>
    /// The first loss that applies is the only one asked about: who fights a field boss and also
    /// waits for a match hears just of the boss. With nothing to lose the move starts without a
    /// box.
    /// </summary>
    private void AskWhatIsLost(SceneData target, JoinSceneAskArgs args, Action<bool> resultCallback, float autoMoveTime, bool checkSameScene)
    {
        if (FieldManager.instance.IsFieldBossOpenAndInvolved)
        {
            var box = UI_BMessageBox.ShowOkCancel(TextEnum.FIELD_BOSS_BATTLE_EXIT_TITLE.Text(), TextEnum.FIELD_BOSS_BATTLE_EXIT_ARLAM.Text());
            if (box.Exists())
                box.SetOkText(TextEnum.UI_Exit_Popup_1923);
            Then(box, () =>
            {
                // Quitting comes before the attempt to go, so it has been tried even when the
                // callback then hears false.
                FieldManager.instance.TryQuitFieldBossBattle();
                resultCallback(TryGo());
            });
        }
        else if (PartyMatchingManager.instance.IsPartyMatching)
        {
            var box = AskYesNo(args.title, TextEnum.MESSAGE_SceneManager_08.Text(args.sceneName));
            Then(box, () =>
            {
                // Move is handed over as the continuation and reports by itself; false is reported
                // here only when EndMatchFor returns false.
                if (!PartyMatchingManager.instance.EndMatchFor(Move))
                    resultCallback(false);
            });

            // The matching may end by itself, and there is nothing to lose then.
            PartyMatchingManager.instance.OnPartyMatchEnded += () => GoWithoutAnswer(box, autoMoveTime);
        }
        else if (IsInfiltration)
        {
            // The giving up is only confirmed here; on OK the way is the same as with nothing to
            // lose.
            Then(UI_BMessageBox.ShowOkCancel(args.title, TextEnum.Infiltration_GiveUp.Text()), Move);
        }
        else if (IsTypedScene(SceneData.SceneType.SiegeVisitField))
        {
            Then(UI_BMessageBox.ShowOkCancel(args.title, TextEnum.Siege_OutGame_Message183.Text()), Move);
        }
        else
        {
            Move();
        }

        void Then(UI_BMessageBox box, Action action) => box.WhenClosed(answer =>
        {
            if (answer == DialogResults.Ok)
                action();
            else
                resultCallback(false);
        });

        // Battlefield and holy war are left through their own managers, which get the target, and
        // count as on the way without a result to check. Elsewhere TryGo decides.
        void Move()
        {
            var isOnWay = true;
            if (IsBattleFieldScene())
                BattleFieldManager.instance.ExitBattleField(openBattleFieldPage: false, target);
            else if (IsHolyWarScene())
                ConflictManager.instance.ExitHolyWarField(openPage: false, target);
            else
                isOnWay = TryGo();
            resultCallback(isOnWay);
        }

        // Somebody may have struck him while he was asked.
        bool TryGo()
        {
            // A fresh object takes the outcome, so a refusal by GoToNextScene reaches the caller
            // as false in the callback, and args.result does not tell why.
            var move = new JoinSceneArgs();
            GoToNextScene(target, move, partyMatch: false, checkSameScene);
            return move.result == JoinSceneArgs.Result.Success;
        }
    }

    private static UI_BMessageBox AskYesNo(string title, string question)
    {
        var box = UI_BMessageBox.ShowOkCancel(title, question);
        // There may be no box to label. It is returned all the same, and GoWithoutAnswer checks
        // again for itself.
        if (box.Exists())
            box.SetOKCancelText(TextEnum.MSG_COMMON_02.Text(), TextEnum.MSG_COMMON_03.Text());
        return box;
    }
}
