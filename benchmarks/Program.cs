using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Running;

// Each kind of run is built anew, which takes its time on a busy machine.
var config = ManualConfig.Create(DefaultConfig.Instance).WithBuildTimeout(TimeSpan.FromMinutes(10));
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args, config);
