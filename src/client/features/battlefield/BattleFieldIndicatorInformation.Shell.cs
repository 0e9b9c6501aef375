public partial class BattleFieldIndicatorInformation() : IndicatorInformation(IndicatorTarget.Battlefield, E_CONTENT_TYPE.BATTLE_FIELD);
