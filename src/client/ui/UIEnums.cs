/// <summary>The answer to a box.</summary>
public enum DialogResults
{
    Ok = 0,
    Cancel = 1,
}
