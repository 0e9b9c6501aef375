public partial class ClientConfigData
{
    /// <summary>The keys that the code asks for.</summary>
    public static class Keys
    {
        /// <summary>
        /// Each constant is the exact text of a row's key. ClientConfigDataTable looks it up in a
        /// dictionary with the default, case-sensitive comparison, so the constant's own name plays
        /// no part. A text that matches no row makes Get return null, and FindIntValue and
        /// FindFloatValue then hand back the caller's default, so a misspelt key shows up as a
        /// default value and not as an error.
        /// </summary>
        public const string CAM_SHAKE_RATIO = "CamShakeRatio";
        public const string CAM_SHAKE_POWER = "CamShakePower";
        public const string CAM_SHAKE_COOLTIME = "CamShakeCooltime";
        public const string CAM_SHAKE_TIME = "CamShakeTime";
        public const string CAM_SHAKE_EASE_TYPE = "CamShakeEaseType";
        /// <summary>
        /// The Critical keys repeat the five above with a suffix but name rows of their own. The
        /// table does not fall back from one to the other: a missing CamShakeRatioCritical gives
        /// null or the caller's default, not the value of CamShakeRatio.
        /// </summary>
        public const string CAM_SHAKE_RATIO_CRITICAL = "CamShakeRatioCritical";
        public const string CAM_SHAKE_POWER_CRITICAL = "CamShakePowerCritical";
        public const string CAM_SHAKE_COOLTIME_CRITICAL = "CamShakeCooltimeCritical";
        public const string CAM_SHAKE_TIME_CRITICAL = "CamShakeTimeCritical";
        public const string CAM_SHAKE_EASE_TYPE_CRITICAL = "CamShakeEaseTypeCritical";
        public const string SPRINT_MOVE_CHECK_INTERVAL = "SprintMoveCheckInterval";
        public const string SPRINT_MOVE_CHECK_DISTANCE = "SprintMoveCheckDistance";
        /// <summary>
        /// The row is called RevengePriceCoin, so searching the table for the constant's name finds
        /// nothing.
        /// </summary>
        public const string REVENGE_COST = "RevengePriceCoin";
        public const string KILL_CHAT_MESSAGE_SEND_DELAY = "KillChatMessageSendDelay";
        public const string DEAD_CHAT_MESSAGE_SEND_DELAY = "DeadChatMessageSendDelay";
        public const string CRISIS_CONDITION_LOW_HP = "CrisisConditionLowHP";
        public const string CRISIS_CONDITION_DAMAGE_OVER = "CrisisConditionDamageOver";
        public const string LOW_VIGOR_ALARM_INTERVAL = "LowVigorAlarmInterval";
        public const string PVP_MIN_DISTANCE = "PvpMinDistance";
        public const string EliteMob_MIN_DISTANCE = "EliteMobMinDistance";
        public const string FieldBoss_MIN_DISTANCE = "FieldBossMinDistance";
        public const string NormalMob_MIN_DISTANCE = "NormalMobMinDistance";
        /// <summary>
        /// The text says Lvup and Quest where the constant says LEVELUP and EVENTSAY_INDEX. The
        /// pair differs only in the last word, Tarsk or Hollin, and each has a row of its own.
        /// </summary>
        public const string TRACE_LEVELUP_EVENTSAY_INDEX_TARSK = "TraceLvupQuestEventTarsk";
        public const string TRACE_LEVELUP_EVENTSAY_INDEX_HOLLIN = "TraceLvupQuestEventHollin";
        public const string TraceMapKillQuestEventTarsk = "TraceMapKillQuestEventTarsk";
        public const string TraceMapKillQuestEventHollin = "TraceMapKillQuestEventHollin";
        /// <summary>
        /// This text begins with PvP, while PVP_MIN_DISTANCE begins with Pvp. The lookup tells the
        /// two spellings apart, so neither can be made to match the other without renaming the row
        /// too.
        /// </summary>
        public const string PVP_TARGETING_LIMIT_DISTANCE = "PvPTargetingLimitDistance";
        public const string ESCORT_BOT_DISTANCE_MIN = "EscortBotDistanceMin";
        public const string SKILL_TOOLTIP_DURATION = "SkillTooltipDuration";
        public const string SPEECH_BALLOON_CULLING_DISTANCE = "SpeechBalloonCullingDistance";
        public const string KILL_MESSAGE_MAX_STACK = "KillMessageMaxStack";
        public const string KILL_MESSAGE_MIN_DISPLAYTIME = "KillMessageMinDisplayTime";
        public const string KILL_MESSAGE_MAX_DISPLAYTIME = "KillMessageMaxDisplayTime";
        /// <summary>
        /// CommonConfigData reads this as a whole-number percentage when it compares the player's
        /// strength with another's, and takes 0 when the row is missing. With 20, a target of 130
        /// attack counts as Hard for an attacker of 100, and one of 110 does not.
        /// </summary>
        public const string StrongEnemyWarning = "StrongEnemyWarning";
        public const string FieldBossBattleBgmPreset = "FieldBossBattleBgmPreset";
        public const string EnchantWeaponEffectGrade = "EnchantWeaponEffectGrade";
        public const string QuestProgressSoundKey = "QuestProgressSoundKey";
        public const string UsePotionSoundKey = "UsePotionSoundKey";
        /// <summary>
        /// The text has to equal the table's key letter for letter, so its spelling can change only
        /// together with the row.
        /// </summary>
        public const string OnlyEmoticonMultiflier = "OnlyEmoticonMultiflier";
        public const string CoolingOffInfoURL = "CoolingOffInfoURL";
        /// <summary>
        /// ClientConfigData.EventInfoURL starts out holding this key. That field carries a key and
        /// not an address: the address is the StringValue of the row that Get finds for it.
        /// </summary>
        public const string EventInfoURL_Work = "EventInfoURL_Work";
        /// <summary>
        /// Takes effect for readers of ClientConfigData.EventInfoURL only once that field is
        /// assigned this key, since it starts with the Work one.
        /// </summary>
        public const string EventInfoURL_Live = "EventInfoURL_Live";
        public const string AppReviewPopup = "AppReviewPopup";
        public const string ChatProhibitionDuration = "ChatProhibitionDuration";
        public const string ChatMessageCountMax = "ChatMessageCountMax";
        public const string PKMessageSendingRatio = "PKMessageSendingRatio";
        public const string ChatAutoScrollWaitTime = "ChatAutoScrollWaitTime";
        public const string ConflictFieldBossTooltipDuration = "ConflictFieldBossTooltipDuration";
        public const string ItemTierToAskForSale = "ItemTierToAskForSale";
        public const string ItemGradeToAskForSale = "ItemGradeToAskForSale";
        public const string ChatUserCallCooltime = "ChatUserCallCooltime";
        public const string UseGCCollect = "UseGCCollect";
        public const string RaidForceStartQuest = "RaidForceStartQuest";
        public const string TowerGuildLock = "TowerGuildLock";
        public const string UsePreset = "UsePreset";
        /// <summary>
        /// Battlefield has a small f here and a capital F in the next key; both spellings matter to
        /// the lookup.
        /// </summary>
        public const string BattlefieldNoticeTimer = "BattlefieldNoticeTimer";
        public const string BattleFieldJoinEndMarginMinute = "BattleFieldJoinEndMarginMinute";
        public const string AttributeCheckLevel = "AttributeCheckLevel";
        /// <summary>
        /// In the three Japan keys the constant ends in Url but the row's key does not.
        /// </summary>
        public const string JapanShopLawUrl = "JapanShopLaw";
        public const string JapanShopLawIosUrl = "JapanShopLawIos";
        public const string JapanCashLawUrl = "JapanCashLaw";
        /// <summary>
        /// The row's key, BattleTypeTutorial, shares no word with the constant except Battle, so
        /// look for the text and not the name when tracing this setting.
        /// </summary>
        public const string ManualBattlePlayScenes = "BattleTypeTutorial";
        public const string ShowForumByConditionIndex = "ShowForumByConditionIndex";
        /// <summary>
        /// The long spelling is the row's key as well as the constant's name. Changing the text
        /// alone would leave the lookup without a row.
        /// </summary>
        public const string TutorialIndexOfferWallPlacementFinishiedTutorial = "TutorialIndexOfferWallPlacementFinishiedTutorial";
        public const string LoginWaitTime = "LoginWaitTime";
        public const string GuildWarFailAutoRequestRetry = "GuildWarFailAutoRequestRetry";
        public const string ActionUIHighlightMap = "ActionUIHighlightMap";
        public const string SiegeKillPointMult = "SiegeKillPointMult";
        public const string SiegeKillPointObjectMult = "SiegeKillPointObjectMult";
        public const string SiegeAmountDamageMult = "SiegeAmountDamageMult";
        public const string SiegeAmountHeal = "SiegeAmountHeal";
        public const string SiegeKilledCount = "SiegeKilledCount";
        public const string QuestGuideUseMap = "QuestGuideUseMap";
        public const string SubWeaponSkillIconAvailableTime = "SubWeaponSkillIconAvailableTime";
        public const string GuildHallRespawnTime = "GuildHallRespawnTime";
        public const string GuildHideOutAreaItemText = "GuildHideOutAreaItemText";
        public const string BoxOpenDelaySec = "BoxOpenDelaySec";
        public const string BoxOpenStopSec = "BoxOpenStopSec";
        public const string BoxOpenRetry = "BoxOpenRetry";
        public const string IconShowNameMaxChar = "IconShowNameMaxChar";
        public const string ChannelUntidyPlayerRatio = "ChannelUntidyPlayerRatio";
        public const string ChannelListRefreshIntervalSec = "ChannelListRefreshIntervalSec";
        public const string MoveHostPopupMinSec = "MoveHostPopupMinSec";
        public const string ZoneRandomRespawnMonsterMinimapIcon = "ZoneRandomRespawnMonsterMinimapIcon";
        public const string ItemsObtainedDuringRestCheckConditionTime = "ItemsObtainedDuringRestCheckConditionTime";
        public const string ItemsObtainedDuringRestCheckPrintTime = "ItemsObtainedDuringRestCheckPrintTime";
        public const string ServerImmigrationCautionURL = "ServerImmigrationCautionURL";
        public const string ServerImmigrationPurchaseCautionURL = "ServerImmigrationPurchaseCautionURL";
        public const string RaidCorrectionEnterMatchAlarmStartTime = "RaidCorrectionEnterMatchAlarmStartTime";
        public const string NewReturnMissionLoadDelayTime = "NewReturnMissionLoadDelayTime";
        /// <summary>
        /// From here to DIMENSIONRAID_INVITE_COOLDOWNTIME the rows' keys are in capitals with
        /// underscores, unlike the others, whichever way the constant is written.
        /// </summary>
        public const string PostDimensionRaidGiftIconRewardTitle = "POST_DIMENSIONRAID_GIFTICON_REWARD_TITLE";
        public const string PostDimensionRaidGiftIconRewardDESC = "POST_DIMENSIONRAID_GIFTICON_REWARD_DESC";
        public const string POST_DIMENSIONRAID_REWARD_TITLE = "POST_DIMENSIONRAID_REWARD_TITLE";
        public const string DIMENSIONRAID_RESULT_UI_AUTOCLOSE_TIME_SEC = "DIMENSIONRAID_RESULT_UI_AUTOCLOSE_TIME_SEC";
        public const string DIMENSIONRAID_TARSK_LOBBY_MAP_INDEX = "DIMENSIONRAID_TARSK_LOBBY_MAP_INDEX";
        public const string DIMENSIONRAID_HOLLIN_LOBBY_MAP_INDEX = "DIMENSIONRAID_HOLLIN_LOBBY_MAP_INDEX";
        /// <summary>
        /// The constant speaks of a cooldown, the row's key of DELAY_TIME_SEC.
        /// </summary>
        public const string DIMENSIONRAID_INVITE_COOLDOWNTIME = "DIMENSIONRAID_INVITE_DELAY_TIME_SEC";
        public const string TransformWarningTime = "TransformWarningTime";
        public const string AwakenCompletionCutSceneTime = "AwakenCompletionCutSceneTime";
        public const string TransformPreviewDelayTime = "TransformPreviewDelayTime";
        public const string TransformSkillPreviewDelayTime = "TransformSkillPreviewDelayTime";
        public const string SkillPreviewDelayTime = "SkillPreviewDelayTime";

        /// <summary>
        /// Nesting only groups the constants for callers. The rows lie in the same flat table, so
        /// each text carries its Moonstone prefix itself.
        /// </summary>
        public static class Moonstone
        {
            /// <summary>
            /// AutoSell in these names stands as InvenAllSell in the rows' keys. There is a lower
            /// and an upper key for the grade, but only an upper one for the rarity.
            /// </summary>
            public const string AutoSellGradeMin = "MoonstoneInvenAllSellGradeMin";
            public const string AutoSellGradeMax = "MoonstoneInvenAllSellGradeMax";
            public const string AutoSellRarityMax = "MoonstoneInvenAllSellRarityMax";
            public const string SellRarityLimit = "MoonstoneSellRarityLimit";
            /// <summary>
            /// CompletionAutoSelect in these names stands as AutoMaterial in the rows' keys. Here
            /// both grade and rarity have a lower and an upper key.
            /// </summary>
            public const string CompletionAutoSelectGradeMin = "MoonstoneAutoMaterialGradeMin";
            public const string CompletionAutoSelectGradeMax = "MoonstoneAutoMaterialGradeMax";
            public const string CompletionAutoSelectRarityMin = "MoonstoneAutoMaterialRarityMin";
            public const string CompletionAutoSelectRarityMax = "MoonstoneAutoMaterialRarityMax";
        }

        /// <summary>
        /// The class name and the prefix of the texts differ in word order and case: the rows begin
        /// with NpcRoaming.
        /// </summary>
        public static class RoamingNPC
        {
            public const string TransparentAmount = "NpcRoamingTransparentAmount";
            /// <summary>
            /// Lower and upper bound are separate rows, and nothing in the lookup checks that the
            /// first is not above the second.
            /// </summary>
            public const string SayCooltimeMin = "NpcRoamingSayCooltimeMin";
            public const string SayCooltimeMax = "NpcRoamingSayCooltimeMax";
        }

        /// <summary>
        /// Not the whole set of field boss keys: FieldBoss_MIN_DISTANCE, FieldBossBattleBgmPreset
        /// and ConflictFieldBossTooltipDuration are constants of Keys itself.
        /// </summary>
        public static class FieldBoss
        {
            public const string LocalPushNotificationID = "FieldBossLocalPushNotificationID";
            public const string LocalPushTime = "FieldBossLocalPushTime";
            public const string LocalAlarmTime = "FieldBossLocalAlarmTime";
            public const string AlarmBannerDuration = "FieldBossAlarmBannerDuration";
            public const string ExistCheckPendingDuration = "FieldBossExistCheckPendingDuration";
        }
    }
}
