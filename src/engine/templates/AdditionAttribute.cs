namespace Engine;

/// <summary>In a template an element of this class adds to the element around it, in place of making a node of its own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AdditionAttribute : Attribute;
