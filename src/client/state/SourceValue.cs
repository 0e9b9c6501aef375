public partial class SourceValue<T>(T val)
{
    public T Value { get; set; } = val;
}
