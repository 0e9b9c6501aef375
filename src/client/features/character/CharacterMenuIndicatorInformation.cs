/// <summary>The character screen; it only shows whether it is locked.</summary>
public partial class CharacterMenuIndicatorInformation() : IndicatorInformation(IndicatorTarget.CharacterInfo, E_CONTENT_TYPE.CHARACTER);
