/// <summary>The account's character slots and the stats they add together.</summary>
public partial class CharacterEffectInformation;
