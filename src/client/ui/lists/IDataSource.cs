namespace Brask.UI;

/// <summary>What a list shows. It does not tell the list of changes: hand it over again, or have the list refreshed.</summary>
public interface IDataSource
{
    object? GetData(int index);

    int GetTotalCount();
}
