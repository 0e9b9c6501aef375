public sealed partial class TutorialData
{
    /// <summary>What can start a tutorial.</summary>
    public enum TriggerTypes
    {
        None = 0,
        OpenUi = 1,
        EnterMap = 2,
        CompleteQuest = 3,
        ChainTutorial = 4,
        Levelup = 5,
        CloseUi = 6,
        NewItemSetEffect = 7,
        CompleteAllDailyQuest = 8,
        ClickResetDailyQuestList = 9,
        GetItem = 10,
    }

    /// <summary>What must hold besides the trigger.</summary>
    public enum FilterTypes
    {
        /// <summary>
        /// Also what a field of this type holds when nothing has set it.
        /// </summary>
        None = 0,
        Status = 1,
        CompleteQuestGroup = 2,
        BossWeak = 3,
        UIEnterMapOpen = 4,
        MapAllQuestClear = 5,
        HasSetItem = 6,
        /// <summary>
        /// The numbers are not bits to be combined: 7 is a filter of its own, not 1, 2 and 4
        /// together. A pair of conditions therefore needs its own entry, as here.
        /// </summary>
        CompleteQuestGroupWithStatus = 7,
        HasNoMaxLevelWeapon = 8,
        CompleteTutorial = 9,
        /// <summary>
        /// A trigger of the same name exists with the number 3, so triggers and filters cannot be
        /// cast into each other.
        /// </summary>
        CompleteQuest = 10,
        FullInventory = 11,
        HasEquipItem = 12,

        /// <summary>No tutorial: it strikes off those that its filter values name.</summary>
        RemoveTutorials = 99,
    }

    /// <summary>What the running tutorial waits for.</summary>
    public enum TutorialWaitReasons
    {
        None = 0,
        ServerResponse = 1,
        BoxOpenDirector = 2,
        MovieScene = 3,
        /// <summary>
        /// The reasons named after events have their own numbering: Say is 4 here and 1 among the
        /// event types, InputMask is 7 here and 6 there. They have to be matched by name.
        /// </summary>
        TutorialEventSay = 4,
        TutorialEventConfirmPopup = 5,
        TutorialEventMovieScene = 6,
        TutorialEventInputMask = 7,
        TutorialEventPlayCinema = 8,
        TutorialEventContentsOpenPopup = 9,
        TutorialEventWaitUIOpenTrigger = 10,
        TutorialEventHasOpenUI = 11,
    }
}

public sealed partial class TutorialEventData
{
    /// <summary>
    /// The numbers have gaps, such as 12 to 21 and 51 to 60, so a new entry should state a free
    /// one. Left without a number, an entry placed after IsAutoEquiped would silently become 12,
    /// the same as ShowPopup_ContentsOpen.
    /// </summary>
    public enum TutorialEventTypes
    {
        None = 0,
        Say = 1,
        ConfirmPopup = 2,
        MoveScene = 3,
        SceneObjectOnOff = 4,
        OnClickButton = 5,
        InputMask = 6,
        AddItem = 7,
        RunScript = 8,
        PlayCinema = 9,
        StopEventSystem = 10,
        IsAutoEquiped = 11,
        ShowPopup_ContentsOpen = 12,
        SetPosition = 21,
        ShowLivingObject = 22,
        StopAnimation = 23,
        StartAnimation = 24,
        SetProjectileSpeed = 25,
        CreateMonster = 27,
        SetStatus = 28,
        SetAI = 32,
        EnableAutoPlay = 33,
        EnablePlayerCommand = 34,
        Trace = 35,
        SetPlayerName = 36,
        CameraSetPosition = 41,
        CameraSetPositionCancel = 42,
        FadeInOut = 43,
        LookAtObject = 44,
        ClearEffect = 45,
        ShowBossGauge = 46,
        Wait_TriggerUIOpen = 50,
        Wait_HasOpendUI = 51,
        Sound_PlayByKey = 60,
        Sound_BGMVolumeDown = 61,
        SwitchByCharacter = 99,
        ShowTutorialTitle = 300,
    }
}

public sealed partial class TutorialEventInputMaskData
{
    public enum TutorialEventInputMaskTypes
    {
        None = 0,
        MaskElipse = 1,
        MaskRectangle = 2,
        IndicatorFinger = 3,
        IndicatorArrow = 4,
        IndicatorElipse = 5,
        IndicatorRectangle = 6,
        DescriptionBox = 7,
        DescriptionLine = 8,
        MaskEmtpy = 9,
        SkipButton = 10,
    }

    public enum TutorialEventInputMaskAnchorTypes
    {
        None = 0,
        Top = 1,
        Bottom = 2,
    }

    /// <summary>Which touches pass the mask.</summary>
    public enum TutorialEventInputMaskTouchTypes
    {
        /// <summary>
        /// There is no None here: a field that was not set means Entire.
        /// </summary>
        Entire = 0,
        Region = 1,
        RegionNoButton = 2,
        RegionAtMouseDown = 3,
    }

    public enum TutorialEventInputMaskTargetTypes
    {
        /// <summary>
        /// Zero is a real target as well, so an unset field counts as a target name.
        /// </summary>
        InputMaskTargetName = 0,
        InventoryAttributeItem = 1,
    }
}
