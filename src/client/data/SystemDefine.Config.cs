public static partial class SystemDefine
{
    /// <summary>The keys under which the device keeps the player's options. They are stored: a misspelt one stays.</summary>
    public static class Config
    {
        /// <summary>
        /// Each text is both the address of a saved option and its only link to the value. Changing
        /// it does not carry the value over: the device still holds it under the old text, and a
        /// lookup under the new one does not find it. The constant's own name can be renamed
        /// freely, since only the text is stored.
        /// </summary>
        public const string ALLOW_PK = "Config_AllowPK";
        /// <summary>
        /// This key and the three after it carry no "Config_" in front, and neither do
        /// AutoMoveWorldMap and AutoPlay below. A search or clean-up that goes by that prefix
        /// therefore misses them.
        /// </summary>
        public const string ManualTargetingCameraFix = "ManualTargetingCameraFix";
        public const string ViewOtherUserDamage = "ViewOtherUserDamage";
        public const string ViewOtherUserWing = "ViewOtherUserWing";
        public const string ViewOtherUserPet = "ViewOtherUserPet";
        public const string USE_RECOMMEND_QUEST = "Config_UseRecommendQuest";
        public const string MANUAL_MATCH_AUTO_DENY = "Config_ManualMatchAutoDeny";
        public const string SUMMON_REQUEST_AUTO_DENY = "Config_SummonRequestAutoDeny";
        public const string USE_AUTOPLAY_BY_QUEST_TRACKING = "Config_UseAutoPlayByQuestTracking";
        public const string GRAPHICS_PRESET = "Config_GraphicsPreset";
        public const string SCREEN_FRAME = "Config_ScreenFrame";
        public const string SCREEN_RESOLUTION = "Config_ScreenResolution";
        public const string CAMERA_EFFECT = "Config_CameraEffect";
        public const string EFFECT_LEVEL = "Config_EffectLevel";
        public const string AVATAR_ENABLE = "Config_AvatarEnable";
        public const string SCREEN_NEVER_SLEEP = "Config_ScreenNeverSleep";
        public const string POWER_SLEEP = "Config_PowerSleep";
        public const string CAMERA_VIEWMODE = "Config_CameraViewMode";
        public const string CAMERA_VIEWPOINT = "Config_CameraViewPoint";
        /// <summary>
        /// The stored text reads "Bgmv", so it cannot be worked out from the constant's name. Reach
        /// the option through the constant, not through a key typed by hand.
        /// </summary>
        public const string BGM_VOLUME = "Config_BgmvVolume";
        public const string FX_VOLUME = "Config_FxVolume";
        public const string VOICE_VOLUME = "Config_VoiceVolume";
        public const string SCREEN_BRIGHTNESS = "Config_ScreenBrightness";
        public const string REALTIME_LIGHTING = "Config_RealtimeLighting";
        public const string FRAMELIMIT_OFF = "Config_FrameLimitOff";
        /// <summary>
        /// The six vibration keys have a second underscore and end in the names of the
        /// VibrationType members: Conflict goes with "Config_Vibration_Conflict", and so on to
        /// Dungeon. A new kind of vibration needs both a member there and a key here.
        /// </summary>
        public const string VIBRATION_CONFLICT = "Config_Vibration_Conflict";
        public const string VIBRATION_GUILDWAR = "Config_Vibration_GuildWar";
        public const string VIBRATION_JOINPARTY = "Config_Vibration_JoinParty";
        public const string VIBRATION_PARTY = "Config_Vibration_Party";
        public const string VIBRATION_QUEST = "Config_Vibration_Quest";
        public const string VIBRATION_DUNGEON = "Config_Vibration_Dungeon";
        /// <summary>
        /// The key speaks of a count where the constant speaks of a volume; the sound volumes are
        /// the BGM, FX and VOICE keys above.
        /// </summary>
        public const string VISIBLE_PLAYER_COUNT_VOLUME = "Config_VisiblePlayerCount";
        public const string LAST_USED_CHAR_NUMBER = "Config_LastUsedCharSerial";
        public const string SCENE_RENDER_TO_TEXTURE = "Config_SceneRenderToTexture";
        /// <summary>
        /// The stored text begins with "Congig_", so a filter on "Config_" passes over this one as
        /// well. The letters have to stay as they are for values already saved under them to be
        /// found.
        /// </summary>
        public const string AutoTraitSkill = "Congig_AutoTraitSkill";
        public const string TargetingDistance = "Config_TargetingDistance";
        public const string TargetingAutoHiding = "Config_TargetingAutoHiding";
        public const string ShowMyInfoNickname = "Config_ShowMyInfoNickname";
        public const string ShowMyInfoClass = "Config_ShowMyInfoClass";
        public const string ShowMyInfoTitle = "Config_ShowMyInfoTitle";
        public const string ShowMyInfoGuild = "Config_ShowMyInfoGuild";
        public const string ShowMyInfoPartyNum = "Config_ShowMyInfoPartyNum";
        public const string ScreenShotModeUserInfo = "Config_ScreenShotModeUserInfo";
        public const string ScreenShotModeMonsterInfo = "Config_ScreenShotModeMonsterInfo";
        public const string ScreenShotModeNpcInfo = "Config_ScreenShotModeNpcInfo";
        public const string AUTO_HP_POTION_CONDITION = "Config_AutoHPPotionCondition";
        public const string CompleteDungeonEnter = "Config_CompleteDungeonEnter";
        /// <summary>
        /// Voice has a key for each of Friend, Guild, Party, Normal and Squad. The simple chat keys
        /// below share the last four but have Open in place of Friend, so one list of channel names
        /// cannot build both sets.
        /// </summary>
        public const string AutoVoiceFriend = "Config_AutoVoiceFriend";
        public const string AutoVoiceGuild = "Config_AutoVoiceGuild";
        public const string AutoVoiceParty = "Config_AutoVoiceParty";
        public const string AutoVoiceNormal = "Config_AutoVoiceNormal";
        public const string AutoVoiceSquad = "Config_AutoVoiceSquad";
        public const string SimpleChatContentsOpen = "Config_SimpleChatContentsOpen";
        public const string SimpleChatContentsGuild = "Config_SimpleChatContentsGuild";
        public const string SimpleChatContentsParty = "Config_SimpleChatContentsParty";
        public const string SimpleChatContentsNormal = "Config_SimpleChatContentsNormal";
        public const string SimpleChatContentsSquad = "Config_SimpleChatContentsSquad";
        public const string ChatSimpleMinimize = "Config_ChatSimpleMinimize";
        public const string MainMenuMinimize = "Config_MainMenuMinimize";
        public const string VoiceChatPermissionShowed = "Config_VoiceChatPermissionShowed";
        public const string ReviewShowed = "Config_ReviewShowed";
        public const string AUTO_CONFLICT_CHASE = "Config_AutoConflictChase";
        public const string AUTO_HOLYWAR_MATCH = "Config_AutoHolyWarMatch";
        public const string AutoMoveWorldMap = "AutoMoveWorldMap";
        public const string AutoPlay = "AutoPlay";
        public const string PrologueMoviePlay = "Config_PrologueMoviePlay";
        /// <summary>
        /// A separate entry from SystemDefine.PREPLAY_REALM, whose text is "PREPLAY_REALM". Writing
        /// one leaves the other unchanged.
        /// </summary>
        public const string PrologueRealm = "Config_PrologueRealm";
        public const string ProloguePlaying = "Config_ProloguePlaying";
        public const string GuildShareMaterialPopup = "Config_GuildShareMaterialPopup";
        public const string Language = "Config_Language";

        // Quality levels of the engine, the second three for devices with little memory.
        public const int QUALITY_LOBBY = 6;
        /// <summary>
        /// Each low-memory level is the ordinary one plus 3: lobby 6 and 9, field 7 and 10, dungeon
        /// 8 and 11. Keep that distance and the order of the three places when levels are added,
        /// and keep the numbers in step with the engine's own levels.
        /// </summary>
        public const int QUALITY_FIELD = 7;
        public const int QUALITY_DUNGEON = 8;
        public const int QUALITY_LOW_MEMORY_LOBBY = 9;
        public const int QUALITY_LOW_MEMORY_FIELD = 10;
        public const int QUALITY_LOW_MEMORY_DUNGEON = 11;
    }
}
