/// <summary>Something that a player boards and drives.</summary>
public partial class ControllableObject : LivingObject;
