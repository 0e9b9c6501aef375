/// <summary>A table class: the one place where a table's rows are kept. It fills itself at start, and again after a download.</summary>
public interface ITable
{
    void LoadPool();
}

/// <summary>Marks a table class that is not in the load list, because it loads when it is first used or with a map.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LoadedOnDemandAttribute : Attribute;
