/*
 * Declares the player's options and the ways to reach them. Each option is a field with its key
 * and its default, and where needed a limit and an Apply step that carries the value to the
 * device, the world, the sound or the listeners of an event. The Options array names those that
 * load, in order, and the static properties read and write the fields through Value. A new option
 * therefore needs a field, a property for its users and, if it is to load, a place in the array.
 */
using Keys = SystemDefine.Config;

// All options, in the order in which they load.
public sealed partial class Configuration
{
    /// <summary>
    /// The one option marked IgnoresStored: a stored value is not meant to count for it, so its
    /// default of true is what a start begins with.
    /// </summary>
    private static readonly Option<bool> m_AllowPK = new(Keys.ALLOW_PK, true) { IgnoresStored = true, Apply = _ => Tell(OnAllowPKChangedEvent) };
    private static readonly Option<bool> m_ManualTargetingCameraFix = new(Keys.ManualTargetingCameraFix, true) { Apply = _ => Tell(OnManualTargetingCameraFixEvent) };
    /// <summary>
    /// Options without an Apply step, like this one and the two after it, notify nobody. Whoever
    /// depends on them has to read the property at the moment of use.
    /// </summary>
    private static readonly Option<bool> m_ViewOtherUserDamage = new(Keys.ViewOtherUserDamage, true);
    private static readonly Option<bool> m_ViewOtherUserWing = new(Keys.ViewOtherUserWing, true);
    private static readonly Option<bool> m_ViewOtherUserPet = new(Keys.ViewOtherUserPet, true);
    private static readonly Option<bool> m_AutoTraitSkill = new(Keys.AutoTraitSkill, false) { Apply = _ => Tell(OnAutoTraitSkillEvent) };
    private static readonly Option<bool> m_TargetingDistance = new(Keys.TargetingDistance, true) { Apply = _ => Tell(OnTargetingDistanceEvent) };
    private static readonly Option<bool> m_TargetingAutoHiding = new(Keys.TargetingAutoHiding, true) { Apply = _ => Tell(OnTargetingAutoHidingEvent) };
    /// <summary>
    /// These five share one event, which does not say which of them changed, so a listener has to
    /// read all five again.
    /// </summary>
    private static readonly Option<bool> m_ShowMyInfoNickname = new(Keys.ShowMyInfoNickname, true) { Apply = _ => Tell(OnShowMyInfoEvent) };
    private static readonly Option<bool> m_ShowMyInfoClass = new(Keys.ShowMyInfoClass, true) { Apply = _ => Tell(OnShowMyInfoEvent) };
    private static readonly Option<bool> m_ShowMyInfoTitle = new(Keys.ShowMyInfoTitle, true) { Apply = _ => Tell(OnShowMyInfoEvent) };
    private static readonly Option<bool> m_ShowMyInfoGuild = new(Keys.ShowMyInfoGuild, true) { Apply = _ => Tell(OnShowMyInfoEvent) };
    private static readonly Option<bool> m_ShowMyInfoPartyNum = new(Keys.ShowMyInfoPartyNum, true) { Apply = _ => Tell(OnShowMyInfoEvent) };
    private static readonly Option<bool> m_ShowUserInfoScreenShotMode = new(Keys.ScreenShotModeUserInfo, true);
    private static readonly Option<bool> m_ShowMonsterInfoScreenShotMode = new(Keys.ScreenShotModeMonsterInfo, true);
    private static readonly Option<bool> m_ShowNpcInfoScreenShotMode = new(Keys.ScreenShotModeNpcInfo, true);
    private static readonly Option<bool> m_UseRecommendQuest = new(Keys.USE_RECOMMEND_QUEST, true) { Apply = _ => Tell(OnUseRecommendQuestChangedEvent) };
    private static readonly Option<bool> m_ManualMatchAutoDeny = new(Keys.MANUAL_MATCH_AUTO_DENY, false) { Apply = _ => Tell(OnManualMatchAutoDenyChangedEvent) };
    private static readonly Option<bool> m_SummonRequestAutoDeny = new(Keys.SUMMON_REQUEST_AUTO_DENY, false) { Apply = _ => Tell(OnSummonRequestAutoDenyChangedEvent) };
    private static readonly Option<bool> m_UseAutoPlayByQuestTracking = new(Keys.USE_AUTOPLAY_BY_QUEST_TRACKING, true) { Apply = _ => Tell(OnUseAutoPlayByQuestTrackingChangedEvent) };
    /// <summary>
    /// Stands before the six options that its step sets, so that they load after it and their own
    /// values have the last word. A level without preset data, which is how custom works, leaves
    /// the six alone. Otherwise they are written inside one Preferences.SetTogether.
    /// </summary>
    private static readonly Option<BasicOption> m_GraphicsPreset = new(Keys.GRAPHICS_PRESET, BasicOption.VERYHIGH) { Apply = ApplyGraphicsPreset };
    /// <summary>
    /// The default is a function, so building this field does not yet read the device's row; the
    /// row is looked up only when the default is asked for. The other defaults taken from DeviceRow
    /// work in the same way.
    /// </summary>
    private static readonly Option<BasicOption> m_ScreenFrame = new(Keys.SCREEN_FRAME, () => (BasicOption)DeviceRow.Frame) { Apply = ApplyScreenFrame };
    private static readonly Option<BasicOption> m_CameraEffect = new(Keys.CAMERA_EFFECT, () => (BasicOption)DeviceRow.CameraEffect)
    { Limit = AtMostHigh, Apply = _ => Tell(OnCameraEffectChangedEvent) };
    /// <summary>
    /// Do not mark it OnlyChanges: UpdateScreenResolution assigns the option its own value just to
    /// have ApplyScreenResolution run again. That step returns false, so that the level is not
    /// stored, when a level below HIGH arrives while something else than the player's camera fills
    /// the screen.
    /// </summary>
    private static readonly Option<BasicOption> m_ScreenResolution = new(Keys.SCREEN_RESOLUTION, BasicOption.HIGH) { Apply = ApplyScreenResolution };
    /// <summary>
    /// The step turns the level into a share of detail by dividing its entry in ShaderMaximumLODs
    /// by 100. A level without an entry counts as 100, which gives the full detail of 1.
    /// </summary>
    private static readonly Option<BasicOption> m_EffectLevel = new(Keys.EFFECT_LEVEL, () => (BasicOption)DeviceRow.Effect) { Apply = ApplyEffectLevel };
    private static readonly Option<bool> m_IsAvatarEnable = new(Keys.AVATAR_ENABLE, false);
    /// <summary>
    /// The step needs a SceneManager. Without one it changes nothing in the scene but still returns
    /// true, so the choice is kept.
    /// </summary>
    private static readonly Option<bool> m_RealtimeLighting = new(Keys.REALTIME_LIGHTING, true) { Apply = ApplyRealtimeLighting };
    /// <summary>
    /// True sets the device's timeout to NeverSleep, and false hands the decision back to the
    /// system's own setting.
    /// </summary>
    private static readonly Option<bool> m_ScreenNeverSleep = new(Keys.SCREEN_NEVER_SLEEP, true) { Apply = ApplyScreenNeverSleep };
    /// <summary>
    /// The value is an index into m_powerSleepDelayValues, not a time. The limit has to keep it
    /// inside that array, because ApplyPowerSleep indexes without a check of its own. Setting it
    /// also starts the idle timer again, but only once the game proper runs and GameApp exists.
    /// </summary>
    private static readonly Option<int> m_PowerSleep = new(Keys.POWER_SLEEP, 2) { Limit = WithinPowerSleepDelays, Apply = ApplyPowerSleep };
    /// <summary>
    /// As only changes count here, assigning the same mode again does not bring the camera back
    /// after a cut-scene. UpdateCameraViewMode exists for that: it raises the event and saves the
    /// value itself.
    /// </summary>
    private static readonly Option<CameraController.ViewModes> m_CameraViewMode = new(Keys.CAMERA_VIEWMODE, CameraController.ViewModes.Near)
    { Limit = NearForOthers, OnlyChanges = true, Apply = _ => Tell(OnCameraViewModeChangedEvent) };
    private static readonly Option<CameraController.ViewPointModes> m_CameraViewPoint = new(Keys.CAMERA_VIEWPOINT, CameraController.ViewPointModes.Back);
    /// <summary>
    /// Its step runs ApplyScreenFrame again with the chosen frame level. That method reads
    /// FrameLimitOff, so the new value must already be in place when the step runs; on gives a
    /// target rate of 0, off gives the rate of the level.
    /// </summary>
    private static readonly Option<bool> m_FrameLimitOff = new(Keys.FRAMELIMIT_OFF, false) { Apply = _ => ApplyScreenFrame(ScreenFrame) };
    private static readonly Option<float> m_FxVolume = new(Keys.FX_VOLUME, 1f) { Apply = SetFxVolume };
    private static readonly Option<float> m_BgmVolume = new(Keys.BGM_VOLUME, 1f) { Apply = SetBgmVolume };
    private static readonly Option<float> m_VoiceVolume = new(Keys.VOICE_VOLUME, 1f) { Apply = SetVoiceVolume };
    /// <summary>
    /// The default is read late, through a function, because defaultScreenBrightness starts at 1
    /// and is replaced by the device's real brightness when the game gets the screen.
    /// </summary>
    private static readonly Option<float> m_ScreenBrightness = new(Keys.SCREEN_BRIGHTNESS, () => defaultScreenBrightness) { Apply = ApplyScreenBrightness };
    private static readonly Option<bool> m_VibrationConflict = new(Keys.VIBRATION_CONFLICT, true);
    private static readonly Option<bool> m_VibrationGuildWar = new(Keys.VIBRATION_GUILDWAR, true);
    private static readonly Option<bool> m_VibrationJoinParty = new(Keys.VIBRATION_JOINPARTY, true);
    private static readonly Option<bool> m_VibrationParty = new(Keys.VIBRATION_PARTY, true);
    private static readonly Option<bool> m_VibrationQuest = new(Keys.VIBRATION_QUEST, true);
    private static readonly Option<bool> m_VibrationDungeon = new(Keys.VIBRATION_DUNGEON, true);
    /// <summary>
    /// A share, not a percentage: at the default of 0.8, a character with 1000 health is below the
    /// mark from 799 down.
    /// </summary>
    private static readonly Option<float> m_AutoHPPotionCondition = new(Keys.AUTO_HP_POTION_CONDITION, 0.8f);
    /// <summary>
    /// A value of -1 means that no character has been used yet.
    /// </summary>
    private static readonly Option<long> m_LastUsedCharacterNumber = new(Keys.LAST_USED_CHAR_NUMBER, -1) { First = -1, OnlyChanges = true };
    /// <summary>
    /// The step also sets how many players may load at once, as percent * 0.3 + 1 cut to a whole
    /// number: 100 gives 31, 50 gives 16 and 0 still gives 1.
    /// </summary>
    private static readonly Option<int> m_VisiblePlayerPercent = new(Keys.VISIBLE_PLAYER_COUNT_VOLUME, () => DeviceRow.VisiblePlayerPercent) { Apply = ApplyVisiblePlayerPercent };
    /// <summary>
    /// No property below stands for it. Its step returns false each time, so the choice is not
    /// stored, and the next accepted change of ScreenResolution overwrites the switch that it sets.
    /// </summary>
    private static readonly Option<bool> m_SceneRenderToTexture = new(Keys.SCENE_RENDER_TO_TEXTURE, false) { Apply = TakeSceneRenderToTexture };
    private static readonly Option<bool> m_AutoConflictChase = new(Keys.AUTO_CONFLICT_CHASE, true) { First = true };
    private static readonly Option<bool> m_AutoHolyWarMatch = new(Keys.AUTO_HOLYWAR_MATCH, false);
    private static readonly Option<bool> m_AutoVoiceFriend = new(Keys.AutoVoiceFriend, false);
    private static readonly Option<bool> m_AutoVoiceGuild = new(Keys.AutoVoiceGuild, false);
    private static readonly Option<bool> m_AutoVoiceParty = new(Keys.AutoVoiceParty, false);
    private static readonly Option<bool> m_AutoVoiceNormal = new(Keys.AutoVoiceNormal, false);
    private static readonly Option<bool> m_AutoVoiceSquad = new(Keys.AutoVoiceSquad, false);
    private static readonly Option<bool> m_SimpleChatContentsOpen = new(Keys.SimpleChatContentsOpen, true);
    private static readonly Option<bool> m_SimpleChatContentsGuild = new(Keys.SimpleChatContentsGuild, true);
    private static readonly Option<bool> m_SimpleChatContentsParty = new(Keys.SimpleChatContentsParty, true);
    private static readonly Option<bool> m_SimpleChatContentsNormal = new(Keys.SimpleChatContentsNormal, true);
    private static readonly Option<bool> m_SimpleChatContentsSquad = new(Keys.SimpleChatContentsSquad, true);
    private static readonly Option<bool> m_ChatSimpleMinimize = new(Keys.ChatSimpleMinimize, false);
    private static readonly Option<bool> m_MainMenuMinimize = new(Keys.MainMenuMinimize, false);
    private static readonly Option<bool> m_VoiceChatPermissionShowed = new(Keys.VoiceChatPermissionShowed, false);
    private static readonly Option<bool> m_ReviewShowed = new(Keys.ReviewShowed, false);
    private static readonly Option<int> m_PrologueRealm = new(Keys.PrologueRealm, 0) { OnlyChanges = true };
    private static readonly Option<bool> m_ProloguePlaying = new(Keys.ProloguePlaying, false) { OnlyChanges = true };
    /// <summary>
    /// The step passes the choice on only after the pre-play stage and when a GuildManager exists.
    /// Before that, the choice is held by the option alone.
    /// </summary>
    private static readonly Option<bool> m_GuildShareMaterialPopup = new(Keys.GuildShareMaterialPopup, true) { First = true, Apply = ShowGuildShareMaterialPopups };
    /// <summary>
    /// This switch and m_AutoPlay are left out of the Options array on purpose: what is not listed
    /// there does not load, so each start has them off.
    /// </summary>
    private static readonly Option<bool> m_AutoMoveWorldMap = new(Keys.AutoMoveWorldMap, false) { OnlyChanges = true, Apply = _ => Tell(OnAutoMoveWorldMapEvent) };
    private static readonly Option<bool> m_AutoPlay = new(Keys.AutoPlay, false) { OnlyChanges = true, Apply = ApplyAutoPlay };

    /// <summary>
    /// Has to stay below the fields. Static initialisers run from top to bottom, so an array placed
    /// above them would be filled with nulls. The order of the entries matters as well, since the
    /// step of one option can set others, as that of m_GraphicsPreset does.
    /// </summary>
    private static readonly Option[] Options =
    [
        m_AllowPK, m_ManualTargetingCameraFix, m_ViewOtherUserDamage, m_ViewOtherUserWing, m_ViewOtherUserPet, m_AutoTraitSkill,
        m_TargetingDistance, m_TargetingAutoHiding, m_ShowMyInfoNickname, m_ShowMyInfoClass, m_ShowMyInfoTitle, m_ShowMyInfoGuild,
        m_ShowMyInfoPartyNum, m_ShowUserInfoScreenShotMode, m_ShowMonsterInfoScreenShotMode, m_ShowNpcInfoScreenShotMode,
        m_UseRecommendQuest, m_ManualMatchAutoDeny, m_SummonRequestAutoDeny, m_UseAutoPlayByQuestTracking, m_GraphicsPreset, m_ScreenFrame,
        m_CameraEffect, m_ScreenResolution, m_EffectLevel, m_IsAvatarEnable, m_RealtimeLighting, m_ScreenNeverSleep, m_PowerSleep,
        m_CameraViewMode, m_CameraViewPoint, m_FrameLimitOff, m_FxVolume, m_BgmVolume, m_VoiceVolume, m_ScreenBrightness, m_VibrationConflict,
        m_VibrationGuildWar, m_VibrationJoinParty, m_VibrationParty, m_VibrationQuest, m_VibrationDungeon, m_AutoHPPotionCondition,
        m_LastUsedCharacterNumber, m_VisiblePlayerPercent, m_SceneRenderToTexture, m_AutoConflictChase, m_AutoHolyWarMatch,
        m_AutoVoiceFriend, m_AutoVoiceGuild, m_AutoVoiceParty, m_AutoVoiceNormal, m_AutoVoiceSquad, m_SimpleChatContentsOpen,
        m_SimpleChatContentsGuild, m_SimpleChatContentsParty, m_SimpleChatContentsNormal, m_SimpleChatContentsSquad, m_ChatSimpleMinimize,
        m_MainMenuMinimize, m_VoiceChatPermissionShowed, m_ReviewShowed, m_PrologueRealm, m_ProloguePlaying, m_GuildShareMaterialPopup,
    ];

    /// <summary>
    /// The events carry no value, so a listener reads the property it cares about. They are static:
    /// a listener that does not unsubscribe is kept alive and goes on being called.
    /// </summary>
    public static event Action? OnAllowPKChangedEvent;
    public static event Action? OnManualTargetingCameraFixEvent;
    public static event Action? OnAutoTraitSkillEvent;
    public static event Action? OnTargetingDistanceEvent;
    public static event Action? OnTargetingAutoHidingEvent;
    public static event Action? OnShowMyInfoEvent;
    public static event Action? OnUseRecommendQuestChangedEvent;
    public static event Action? OnManualMatchAutoDenyChangedEvent;
    public static event Action? OnSummonRequestAutoDenyChangedEvent;
    public static event Action? OnUseAutoPlayByQuestTrackingChangedEvent;
    public static event Action? OnCameraEffectChangedEvent;
    /// <summary>
    /// Raised by a change of the mode and also by UpdateCameraViewMode with the mode unchanged, so
    /// a listener must not take it as proof of a new value.
    /// </summary>
    public static event Action? OnCameraViewModeChangedEvent;
    public static event Action? OnAutoMoveWorldMapEvent;
    /// <summary>
    /// Raised for on and off alike. When switching on, it comes before the preparation for
    /// automatic play and before PowerSleep becomes 0.
    /// </summary>
    public static event Action? OnAutoPlayEvent;
    /// <summary>
    /// Comes after the world's picture has been made anew, so listeners meet the new camera target.
    /// A level that was refused raises nothing.
    /// </summary>
    public static event Action? OnScreenResolutionChangedEvent;
    /// <summary>
    /// WorldSystem.Detail already has its new value when this is raised.
    /// </summary>
    public static event Action? OnEffectChangedEvent;

    /// <summary>
    /// Like the properties below, it goes through Value and not to a copy, so that the option's
    /// limit and step take part in each assignment. Code inside this class uses the properties for
    /// the same reason.
    /// </summary>
    public static bool AllowPK { get => m_AllowPK.Value; set => m_AllowPK.Value = value; }

    /// <summary>The camera stays on an enemy that the player has chosen.</summary>
    public static bool ManualTargetingCameraFix { get => m_ManualTargetingCameraFix.Value; set => m_ManualTargetingCameraFix.Value = value; }

    /// <summary>Damage between others is shown.</summary>
    public static bool ViewOtherUserDamage { get => m_ViewOtherUserDamage.Value; set => m_ViewOtherUserDamage.Value = value; }
    public static bool ViewOtherUserWing { get => m_ViewOtherUserWing.Value; set => m_ViewOtherUserWing.Value = value; }
    public static bool ViewOtherUserPet { get => m_ViewOtherUserPet.Value; set => m_ViewOtherUserPet.Value = value; }

    /// <summary>The character uses the skills of its specialisation by itself.</summary>
    public static bool AutoTraitSkill { get => m_AutoTraitSkill.Value; set => m_AutoTraitSkill.Value = value; }

    /// <summary>The nearest enemy first; else the weakest.</summary>
    public static bool TargetingDistance { get => m_TargetingDistance.Value; set => m_TargetingDistance.Value = value; }
    public static bool TargetingAutoHiding { get => m_TargetingAutoHiding.Value; set => m_TargetingAutoHiding.Value = value; }

    /// <summary>What the player's own name plate shows.</summary>
    public static bool ShowMyInfoNickname { get => m_ShowMyInfoNickname.Value; set => m_ShowMyInfoNickname.Value = value; }
    public static bool ShowMyInfoClass { get => m_ShowMyInfoClass.Value; set => m_ShowMyInfoClass.Value = value; }
    public static bool ShowMyInfoTitle { get => m_ShowMyInfoTitle.Value; set => m_ShowMyInfoTitle.Value = value; }
    public static bool ShowMyInfoGuild { get => m_ShowMyInfoGuild.Value; set => m_ShowMyInfoGuild.Value = value; }
    public static bool ShowMyInfoPartyNum { get => m_ShowMyInfoPartyNum.Value; set => m_ShowMyInfoPartyNum.Value = value; }

    /// <summary>Whose names stay when the player takes a picture.</summary>
    public static bool ShowUserInfoScreenShotMode { get => m_ShowUserInfoScreenShotMode.Value; set => m_ShowUserInfoScreenShotMode.Value = value; }
    public static bool ShowMonsterInfoScreenShotMode { get => m_ShowMonsterInfoScreenShotMode.Value; set => m_ShowMonsterInfoScreenShotMode.Value = value; }
    public static bool ShowNpcInfoScreenShotMode { get => m_ShowNpcInfoScreenShotMode.Value; set => m_ShowNpcInfoScreenShotMode.Value = value; }
    public static bool UseRecommendQuest { get => m_UseRecommendQuest.Value; set => m_UseRecommendQuest.Value = value; }
    public static bool ManualMatchAutoDeny { get => m_ManualMatchAutoDeny.Value; set => m_ManualMatchAutoDeny.Value = value; }
    public static bool SummonRequestAutoDeny { get => m_SummonRequestAutoDeny.Value; set => m_SummonRequestAutoDeny.Value = value; }
    public static bool UseAutoPlayByQuestTracking { get => m_UseAutoPlayByQuestTracking.Value; set => m_UseAutoPlayByQuestTracking.Value = value; }

    /// <summary>Sets the six options below it, unless it is custom (very high).</summary>
    public static BasicOption GraphicsPreset { get => m_GraphicsPreset.Value; set => m_GraphicsPreset.Value = value; }
    /// <summary>
    /// While FrameLimitOff is on, a new level is kept but the device's target rate stays 0; it
    /// takes effect when the limit returns.
    /// </summary>
    public static BasicOption ScreenFrame { get => m_ScreenFrame.Value; set => m_ScreenFrame.Value = value; }
    public static BasicOption CameraEffect { get => m_CameraEffect.Value; set => m_CameraEffect.Value = value; }

    /// <summary>Below high, only the world is drawn with fewer pixels.</summary>
    public static BasicOption ScreenResolution { get => m_ScreenResolution.Value; set => m_ScreenResolution.Value = value; }
    /// <summary>
    /// A preset sets it too, so a listener of OnEffectChangedEvent can be called without the player
    /// touching this option.
    /// </summary>
    public static BasicOption EffectLevel { get => m_EffectLevel.Value; set => m_EffectLevel.Value = value; }

    /// <summary>Characters that appear from now on have simple models.</summary>
    public static bool IsAvatarEnable { get => m_IsAvatarEnable.Value; set => m_IsAvatarEnable.Value = value; }

    /// <summary>The sun throws shadows.</summary>
    public static bool RealtimeLighting { get => m_RealtimeLighting.Value; set => m_RealtimeLighting.Value = value; }
    public static bool ScreenNeverSleep { get => m_ScreenNeverSleep.Value; set => m_ScreenNeverSleep.Value = value; }

    /// <summary>After which delay an idle game saves power; 0 is never.</summary>
    public static int PowerSleep { get => m_PowerSleep.Value; set => m_PowerSleep.Value = value; }
    public static CameraController.ViewModes CameraViewMode { get => m_CameraViewMode.Value; set => m_CameraViewMode.Value = value; }
    /// <summary>
    /// Has no event, unlike CameraViewMode, so a new value shows only where the camera code reads
    /// it.
    /// </summary>
    public static CameraController.ViewPointModes CameraViewPoint { get => m_CameraViewPoint.Value; set => m_CameraViewPoint.Value = value; }
    public static bool FrameLimitOff { get => m_FrameLimitOff.Value; set => m_FrameLimitOff.Value = value; }

    /// <summary>Volumes go from 0 to 1.</summary>
    public static float FxVolume { get => m_FxVolume.Value; set => m_FxVolume.Value = value; }
    public static float BgmVolume { get => m_BgmVolume.Value; set => m_BgmVolume.Value = value; }
    public static float VoiceVolume { get => m_VoiceVolume.Value; set => m_VoiceVolume.Value = value; }
    /// <summary>
    /// Follows the device as well as the player: once the options are initialised, getting the
    /// screen sets it to the device's current brightness, and losing the screen sets it back to the
    /// last one taken from there.
    /// </summary>
    public static float ScreenBrightness { get => m_ScreenBrightness.Value; set => m_ScreenBrightness.Value = value; }

    /// <summary>What may make the device vibrate.</summary>
    public static bool VibrationConflict { get => m_VibrationConflict.Value; set => m_VibrationConflict.Value = value; }
    public static bool VibrationGuildWar { get => m_VibrationGuildWar.Value; set => m_VibrationGuildWar.Value = value; }
    public static bool VibrationJoinParty { get => m_VibrationJoinParty.Value; set => m_VibrationJoinParty.Value = value; }
    public static bool VibrationParty { get => m_VibrationParty.Value; set => m_VibrationParty.Value = value; }
    public static bool VibrationQuest { get => m_VibrationQuest.Value; set => m_VibrationQuest.Value = value; }
    public static bool VibrationDungeon { get => m_VibrationDungeon.Value; set => m_VibrationDungeon.Value = value; }

    /// <summary>The share of health below which a potion is drunk by itself.</summary>
    public static float AutoHPPotionCondition { get => m_AutoHPPotionCondition.Value; set => m_AutoHPPotionCondition.Value = value; }
    /// <summary>
    /// Check for -1 before using it to look for a character.
    /// </summary>
    public static long LastUsedCharacterNumber { get => m_LastUsedCharacterNumber.Value; set => m_LastUsedCharacterNumber.Value = value; }

    /// <summary>How many of the others around are loaded whole.</summary>
    public static int VisiblePlayerPercent { get => m_VisiblePlayerPercent.Value; set => m_VisiblePlayerPercent.Value = value; }
    public static bool AutoConflictChase { get => m_AutoConflictChase.Value; set => m_AutoConflictChase.Value = value; }
    public static bool AutoHolyWarMatch { get => m_AutoHolyWarMatch.Value; set => m_AutoHolyWarMatch.Value = value; }

    /// <summary>Whose voice messages play by themselves.</summary>
    public static bool AutoVoiceFriend { get => m_AutoVoiceFriend.Value; set => m_AutoVoiceFriend.Value = value; }
    public static bool AutoVoiceGuild { get => m_AutoVoiceGuild.Value; set => m_AutoVoiceGuild.Value = value; }
    public static bool AutoVoiceParty { get => m_AutoVoiceParty.Value; set => m_AutoVoiceParty.Value = value; }
    public static bool AutoVoiceNormal { get => m_AutoVoiceNormal.Value; set => m_AutoVoiceNormal.Value = value; }
    public static bool AutoVoiceSquad { get => m_AutoVoiceSquad.Value; set => m_AutoVoiceSquad.Value = value; }

    /// <summary>What the small chat window shows.</summary>
    public static bool SimpleChatContentsOpen { get => m_SimpleChatContentsOpen.Value; set => m_SimpleChatContentsOpen.Value = value; }
    public static bool SimpleChatContentsGuild { get => m_SimpleChatContentsGuild.Value; set => m_SimpleChatContentsGuild.Value = value; }
    public static bool SimpleChatContentsParty { get => m_SimpleChatContentsParty.Value; set => m_SimpleChatContentsParty.Value = value; }
    public static bool SimpleChatContentsNormal { get => m_SimpleChatContentsNormal.Value; set => m_SimpleChatContentsNormal.Value = value; }
    public static bool SimpleChatContentsSquad { get => m_SimpleChatContentsSquad.Value; set => m_SimpleChatContentsSquad.Value = value; }
    public static bool ChatSimpleMinimize { get => m_ChatSimpleMinimize.Value; set => m_ChatSimpleMinimize.Value = value; }
    public static bool MainMenuMinimize { get => m_MainMenuMinimize.Value; set => m_MainMenuMinimize.Value = value; }

    /// <summary>Notices that are shown once.</summary>
    public static bool VoiceChatPermissionShowed { get => m_VoiceChatPermissionShowed.Value; set => m_VoiceChatPermissionShowed.Value = value; }
    public static bool ReviewShowed { get => m_ReviewShowed.Value; set => m_ReviewShowed.Value = value; }

    /// <summary>The realm that the player chose in the prologue.</summary>
    public static int PrologueRealm { get => m_PrologueRealm.Value; set => m_PrologueRealm.Value = value; }
    public static bool ProloguePlaying { get => m_ProloguePlaying.Value; set => m_ProloguePlaying.Value = value; }
    /// <summary>
    /// Assigning it also informs the GuildManager, if there is one, so callers need not do both.
    /// </summary>
    public static bool GuildShareMaterialPopup { get => m_GuildShareMaterialPopup.Value; set => m_GuildShareMaterialPopup.Value = value; }

    /// <summary>Switches for developers; each start begins without them.</summary>
    public static bool AutoMoveWorldMap { get => m_AutoMoveWorldMap.Value; set => m_AutoMoveWorldMap.Value = value; }
    /// <summary>
    /// Switching on also sets PowerSleep to 0, so that a game played without touches does not go
    /// into power saving. Switching off only raises the event.
    /// </summary>
    public static bool AutoPlay { get => m_AutoPlay.Value; set => m_AutoPlay.Value = value; }
}
