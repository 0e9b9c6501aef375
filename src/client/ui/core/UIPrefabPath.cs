/// <summary>Names a screen's template when it is not called like the class. It does not count for derived classes.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class UIPrefabPath(string name) : Attribute
{
    public string Name { get; } = name;
}
