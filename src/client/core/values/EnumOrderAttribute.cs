/// <summary>The place of an enumeration's member where the members are listed; below zero it is left out.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumOrderAttribute(int order) : Attribute
{
    public int Order { get; set; } = order;
}
