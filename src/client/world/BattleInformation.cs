/// <summary>How the player fights: by hand or automatically, and what dying costs him now.</summary>
public partial class BattleInformation;
