/// <summary>A table class: the one place where a table's rows are kept. It fills itself at start, and again after a download.</summary>
public interface ITable
{
    void LoadPool();
}
