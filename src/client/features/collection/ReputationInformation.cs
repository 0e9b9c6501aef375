/// <summary>Reputation points and level.</summary>
public partial class ReputationInformation;
