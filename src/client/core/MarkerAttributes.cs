using System.Reflection;

/// <summary>A property that tools show, but do not let anyone change.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ReadOnlyPropertyAttribute : Attribute
{
    public static bool IsExist(PropertyInfo propertyInfo) => propertyInfo.IsDefined(typeof(ReadOnlyPropertyAttribute));
}

/// <summary>A method that tools offer as a button.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExposeMethodAttribute : Attribute;

/// <summary>A property that tools show beside the fields.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ExposePropertyAttribute : Attribute;
