/*
 * Holds the commands that a script can call by name through a RunScript event. RunScript turns the
 * name into one of the public methods and passes the remaining parts of the row to those that take
 * arguments. A command that changes the screen usually leaves the opposite action in m_restores
 * under a key; the counterpart command undoes that key, and RestoreScreen undoes all that are
 * left. StopQuest and RestoreQuest work differently: they remember the quest, the play mode and
 * the closed mission screen in fields, so the second must be called after the first.
 */
using System.Collections;
using Engine;

/// <summary>Marks a command for the scripts, and tells their authors what it does.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TutorialEventRunScriptAttribute(string description) : Attribute
{
    public string Description => description;
}

// What a script can say with RunScript. What it does not take back itself is taken back when no tutorial runs any more.
public sealed partial class TutorialManager
{
    /// <summary>
    /// Both the path from which CoPlayFader loads its template and the key under which the current
    /// fader is kept in m_restores.
    /// </summary>
    private const string FaderTemplate = "System/Prefab/ScreenFader";

    /// <summary>
    /// The look-up is case-sensitive: "webView" is found, "webview" is not and ends up as the
    /// default value of the enum.
    /// </summary>
    private static readonly Dictionary<string, UIFrame.Layer> LayerNames = new()
    {
        ["object"] = UIFrame.Layer.OBJECT,
        ["user"] = UIFrame.Layer.USER,
        ["movie"] = UIFrame.Layer.MOVIE_SCENE,
        ["system"] = UIFrame.Layer.SYSTEM,
        ["tutorial"] = UIFrame.Layer.Tutorial,
        ["static"] = UIFrame.Layer.STATIC,
        ["webView"] = UIFrame.Layer.WebView,
    };

    private static readonly Dictionary<string, UIFrame.SubLayer> SubLayerNames = new()
    {
        ["gadget"] = UIFrame.SubLayer.GADGET,
        ["page"] = UIFrame.SubLayer.PAGE,
        ["system"] = UIFrame.SubLayer.SYSTEM,
        ["popup"] = UIFrame.SubLayer.POPUP,
        ["dialog"] = UIFrame.SubLayer.DIALOG,
        ["etc"] = UIFrame.SubLayer.ETC,
    };

    /// <summary>
    /// Actions that take back what scripts have changed, each under a key. Events outside the
    /// commands use it too, for the input lock and the fader. Code here calls Undo without checking
    /// whether the key is present.
    /// </summary>
    private readonly Restores m_restores = new();

    /// <summary>
    /// Null if no quest was followed at the time of StopQuest; RestoreQuest then starts none.
    /// </summary>
    private QuestGroup? m_StoppedQuestGroup;
    /// <summary>
    /// Has a meaning only while m_MustRestoreByBattlePlayType is set.
    /// </summary>
    private BattlePlayType m_LastBattlePlayType;
    /// <summary>
    /// The first flag tells a repeated StopQuest that the saved values may still count, the second
    /// that RestoreQuest owes the player his play mode, the third that a script has closed an open
    /// mission screen.
    /// </summary>
    private bool m_HasStoppedQuest, m_MustRestoreByBattlePlayType, m_HasNewReturnMissionClose;

    private static SourceValue<BattlePlayType> PlayType => UserDataStorage.BattleInfo.PlayType;
    /// <summary>
    /// While this is true, StopQuest leaves the play mode alone and RestoreQuest puts off giving it
    /// back.
    /// </summary>
    private static bool IsPlayTypeLocked => SceneManager.instance.IsLockStartBattlePlayTypeData();

    private void RunScript(string command, string[] arguments)
    {
        // The words of the scripts are the method names themselves, through nameof. Renaming a
        // method therefore changes what the scripts must say, and a new command needs its own line
        // here besides the attribute.
        Action? run = command switch
        {
            nameof(AutoHideUiBlock) => AutoHideUiBlock,
            nameof(AutoHideUiUnBlock) => AutoHideUiUnBlock,
            nameof(ChangePlayButton_ToAutoSkill) => ChangePlayButton_ToAutoSkill,
            nameof(ChangePlayButton_ToAutoPlay) => ChangePlayButton_ToAutoPlay,
            nameof(ChangePlayButton_ToManualPlay) => ChangePlayButton_ToManualPlay,
            nameof(StopQuest) => StopQuest,
            nameof(RestoreQuest) => RestoreQuest,
            nameof(SelectFirstSetItem) => SelectFirstSetItem,
            nameof(PlayButton_SetSkillMode) => PlayButton_SetSkillMode,
            nameof(PlayButton_RestoreMode) => PlayButton_RestoreMode,
            nameof(FieldMainMenuSummaryPanel_Open) => FieldMainMenuSummaryPanel_Open,
            nameof(UILayerOn) => () => UILayerOn(arguments),
            nameof(UILayerOff) => () => UILayerOff(arguments),
            nameof(UISubLayerOn) => () => UISubLayerOn(arguments),
            nameof(UISubLayerOff) => () => UISubLayerOff(arguments),
            nameof(UIBlureOn) => UIBlureOn,
            nameof(UIBlureOff) => UIBlureOff,
            nameof(SelectUIInventoryTab) => () => SelectUIInventoryTab(arguments),
            nameof(CloseChatUI) => CloseChatUI,
            nameof(NewReturnMissionOpen) => NewReturnMissionOpen,
            nameof(NewReturnMissionClose) => NewReturnMissionClose,
            nameof(ReStoreNewReturnMissionUI) => ReStoreNewReturnMissionUI,
            _ => null,
        };
        // A wrong name is logged and then passed over, so the script goes on.
        if (run is null)
            Debug.LogWarning($"A tutorial calls {command}, but there is no such command.");
        run?.Invoke();
    }

    /// <summary>
    /// Covers what is in m_restores; the quest and play mode that StopQuest has saved are not among
    /// it and need RestoreQuest.
    /// </summary>
    private void RestoreScreen() => m_restores.UndoAll();

    [TutorialEventRunScript("Keeps the screens of the character preview from hiding")]
    public void AutoHideUiBlock()
    {
        UIManager.instance.PreviewSystem.BlockAutoHideUi = true;
        m_restores.Keep(nameof(AutoHideUiBlock), static () => UIManager.instance.PreviewSystem.BlockAutoHideUi = false);
    }

    [TutorialEventRunScript("Lets them hide again")]
    public void AutoHideUiUnBlock() => m_restores.Undo(nameof(AutoHideUiBlock));

    /// <summary>
    /// This and the next two commands write the play mode directly and keep nothing in m_restores,
    /// so the mode outlasts RestoreScreen.
    /// </summary>
    [TutorialEventRunScript("Fights automatically, with skills")]
    public void ChangePlayButton_ToAutoSkill() => PlayType.Value = BattlePlayType.Auto;

    [TutorialEventRunScript("Fights automatically, without skills")]
    public void ChangePlayButton_ToAutoPlay() => PlayType.Value = BattlePlayType.AutoNormalAttack;

    [TutorialEventRunScript("Leaves the fight to the player, and follows no quest")]
    public void ChangePlayButton_ToManualPlay()
    {
        Quests.ForgetUserTargetQuest();
        PlayType.Value = BattlePlayType.Manual;
    }

    [TutorialEventRunScript("Stops automatic quest play; RestoreQuest must follow")]
    public void StopQuest()
    {
        if (Player is var player && player.Exists())
            player.Controllers.BattleStateController.ClearPreBattleModeQuestGroup();

        // Also one that goes on in another map. What an earlier tutorial has stopped still counts if the player has chosen nothing since.
        var followed = Quests.UserTargetQuest ?? Quests.ActiveQuestGroupDic.GetValueOrDefault(Quests.LastUserTargetQuestGroupIndex);
        // The first stop stores whatever was followed, even nothing. A later one replaces it only
        // with a quest it really finds, so stopping twice does not lose the first quest.
        if (!m_HasStoppedQuest || followed is not null)
            m_StoppedQuestGroup = followed;
        // Comes after followed has been read, since this call ends the quest that the look-up
        // starts from.
        Quests.InterruptUserTargetQuest();
        if (!IsPlayTypeLocked)
        {
            // On a repeated stop, Manual is most likely what the first stop has set, so it is not
            // saved. If the player was on Auto, the first stop saves Auto and sets Manual; the
            // second finds Manual and Auto stays saved.
            if (!m_HasStoppedQuest || PlayType.Value != BattlePlayType.Manual)
                m_LastBattlePlayType = PlayType.Value;
            m_MustRestoreByBattlePlayType = true;
            PlayType.Value = BattlePlayType.Manual;
        }
        // Set after both checks above, which need to know whether an earlier stop took place.
        m_HasStoppedQuest = true;
        NewReturnMissionClose();
    }

    [TutorialEventRunScript("Goes on with what StopQuest has stopped")]
    public void RestoreQuest()
    {
        // A quest that the player has chosen since goes on, in the play mode that this has set.
        var hasChosen = Quests.UserTargetQuest is not null;
        // If the mode is locked, the flag stays set, so that a later RestoreQuest can still give
        // the mode back.
        if (m_MustRestoreByBattlePlayType && !IsPlayTypeLocked)
        {
            m_MustRestoreByBattlePlayType = false;
            // With Auto saved and a quest newly chosen, a current AutoNormalAttack stays, while
            // Manual becomes Auto.
            if (!hasChosen || PlayType.Value == BattlePlayType.Manual)
                PlayType.Value = m_LastBattlePlayType;
        }
        // Stands before the return, so that the missions open again even if there is no quest to
        // go on with.
        ReStoreNewReturnMissionUI();
        if (hasChosen || m_StoppedQuestGroup is not { } group)
            return;

        // One that he has put off waits for him.
        if (group.GetCurQuestProcess() is not { IsRejectQuest: true })
            Quests.SetUserTargetQuest(group, userClick: false);
        // Written for a quest that was put off as well, so that StopQuest can find it again
        // through ActiveQuestGroupDic when no quest is being followed.
        Quests.LastUserTargetQuestGroupIndex = group.QuestGroupIndex;
    }

    [TutorialEventRunScript("Selects the first set that can be applied, in the list of sets")]
    public void SelectFirstSetItem()
    {
        if (Loaded.First<UI_PictorialBookEffect_List>() is var list && list.Exists())
            list.SelectFirstSetItem();
    }

    /// <summary>A script points at them.</summary>
    public bool ShowsSkills => m_restores.Contains(nameof(PlayButton_SetSkillMode));

    [TutorialEventRunScript("Shows the skills on the action buttons; PlayButton_RestoreMode must follow")]
    public void PlayButton_SetSkillMode()
    {
        UI_PlayActionButtons.OnPlayActionButtons(ActionButtonState.Normal);
        m_restores.Keep(nameof(PlayButton_SetSkillMode), static () => UI_PlayActionButtons.OffPlayActionButtons(ActionButtonState.Normal));
    }

    [TutorialEventRunScript("Undoes PlayButton_SetSkillMode")]
    public void PlayButton_RestoreMode() => m_restores.Undo(nameof(PlayButton_SetSkillMode));

    [TutorialEventRunScript("Unfolds the shortcuts of the main menu")]
    public void FieldMainMenuSummaryPanel_Open()
    {
        // If the player already has the menu unfolded, nothing is kept, so the end of the tutorial
        // does not fold it against his setting.
        if (!Configuration.MainMenuMinimize)
            return;

        FoldMainMenu(false);
        m_restores.Keep(nameof(FieldMainMenuSummaryPanel_Open), static () => FoldMainMenu(true));
    }

    [TutorialEventRunScript("Shows layers: object / user / movie / system / tutorial / static / webView")]
    public void UILayerOn(string[] layers) => ShowLayers(layers, LayerNames, UIManager.instance.OnLayer);

    [TutorialEventRunScript("Hides layers, with the names of UILayerOn")]
    public void UILayerOff(string[] layers) => HideLayers(layers, LayerNames, UIManager.instance.OffLayer, UIManager.instance.OnLayer);

    [TutorialEventRunScript("Shows parts of the user layer: gadget / page / system / popup / dialog / etc")]
    public void UISubLayerOn(string[] layers) => ShowLayers(layers, SubLayerNames, UIManager.instance.OnSubLayer);

    [TutorialEventRunScript("Hides parts of the user layer, with the names of UISubLayerOn")]
    public void UISubLayerOff(string[] layers) => HideLayers(layers, SubLayerNames, UIManager.instance.OffSubLayer, UIManager.instance.OnSubLayer);

    [TutorialEventRunScript("Blurs the world behind the screens")]
    public void UIBlureOn()
    {
        // Takes back an earlier blur first. Otherwise the world would still be hidden when the new
        // picture is taken.
        m_restores.Undo(nameof(UIBlureOn));
        UIManager.instance.CreateBlurScreenShot();
        var hiding = StartRoutine(CoHideWorld());
        m_restores.Keep(nameof(UIBlureOn), () =>
        {
            // The routine may still be waiting for the end of the frame; if it were not stopped,
            // it would hide the world after it has been shown again.
            hiding.Stop();
            UIManager.instance.UIFadeRestore();
            UIManager.instance.ReleaseBlurScreenShot();
            UIManager.HideWorld(false);
        });
    }

    [TutorialEventRunScript("Shows it again")]
    public void UIBlureOff() => m_restores.Undo(nameof(UIBlureOn));

    [TutorialEventRunScript("Selects a tab of the bag, by its number")]
    public void SelectUIInventoryTab(string[] arguments)
    {
        // Needs at least one argument and an open screen, and does nothing without them.
        // SelectUIInventoryTab/2 selects tab 2.
        if (arguments is [var tab, ..] && PacketFlow.TryGetScreen<UI_CharacterInfo>(out var bag))
            bag.SelectTab(tab.ToInt32(), forceSelect: false);
    }

    [TutorialEventRunScript("Folds the chat to one line")]
    public void CloseChatUI()
    {
        if (ChatManager.instance is var chat && chat.Exists())
            chat.ShowChat(false);
    }

    [TutorialEventRunScript("Opens the missions of those who are new or have come back")]
    public void NewReturnMissionOpen()
    {
        if (SpecialMissionGroupDataTable.instance.CanSpecialMission())
            UIManager.instance.GetOrNew<UI_NewReturnMission>();
    }

    [TutorialEventRunScript("Closes them")]
    public void NewReturnMissionClose()
    {
        if (!SpecialMissionGroupDataTable.instance.CanSpecialMission())
            return;

        // Remembers whether this call found the screen open, so that one the player did not have
        // open is not opened for him later.
        m_HasNewReturnMissionClose = PacketFlow.TryGetScreen<UI_NewReturnMission>(out var missions);
        if (m_HasNewReturnMissionClose)
            missions!.Close();
    }

    /// <summary>Opens them again if a script has closed them.</summary>
    public void ReStoreNewReturnMissionUI()
    {
        if (!m_HasNewReturnMissionClose)
            return;

        // Cleared before opening, so one closing leads to one reopening at most.
        m_HasNewReturnMissionClose = false;
        NewReturnMissionOpen();
    }

    private static void FoldMainMenu(bool isFolded)
    {
        Configuration.MainMenuMinimize = isFolded;
        // The setting is changed even if the button screen is not there; only the refresh is left
        // out.
        if (PacketFlow.TryGetScreen<UI_PlayButtonSystem>(out var buttons))
            buttons.MainMenuRefresh();
    }

    /// <summary>After the blurred picture has been taken of it.</summary>
    private static IEnumerator CoHideWorld()
    {
        yield return Wait.EndOfFrame;
        UIManager.HideWorld(true);
    }

    /// <summary>An unknown name stands for the first layer.</summary>
    private void ShowLayers<T>(string[] names, Dictionary<string, T> layers, Action<T> show) where T : struct
    {
        foreach (var name in names)
        {
            // Drops the pending restore of an earlier hiding, then shows the layer in any case,
            // because it may have been hidden by something other than a script.
            m_restores.Undo(KeyOf<T>(name));
            show(layers.GetValueOrDefault(name));
        }
    }

    private void HideLayers<T>(string[] names, Dictionary<string, T> layers, Action<T> hide, Action<T> show) where T : struct
    {
        foreach (var name in names)
        {
            // Declared inside the loop, so each kept action shows its own layer and not the last
            // one of the list.
            var layer = layers.GetValueOrDefault(name);
            hide(layer);
            m_restores.Keep(KeyOf<T>(name), () => show(layer));
        }
    }

    /// <summary>
    /// Both tables know "system", so the name of the enum goes in front: "Layer system" and
    /// "SubLayer system" are separate keys.
    /// </summary>
    private static string KeyOf<T>(string layer) => $"{typeof(T).Name} {layer}";
}
