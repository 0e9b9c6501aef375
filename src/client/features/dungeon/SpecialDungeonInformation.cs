/// <summary>Rewards and waves of the special dungeon that is being played.</summary>
public partial class SpecialDungeonInformation;
