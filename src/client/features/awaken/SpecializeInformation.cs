/// <summary>The character's specialisations with their slots and points.</summary>
public partial class SpecializeInformation;
